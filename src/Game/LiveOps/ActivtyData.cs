namespace Lanternwood.Game;

/// <summary>A pack that a server offers.</summary>
public sealed class ActivtyData {
    public string activityid = "";
}
