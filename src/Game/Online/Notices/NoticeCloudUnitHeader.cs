namespace Lanternwood.Game;

/// <summary>The identity of a notice on the server.</summary>
public sealed class NoticeCloudUnitHeader {
    public string id = "", receiveCondition = "";
    public int version, cycleTimeDuration, systemStatus;
}
