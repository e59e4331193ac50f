namespace Lanternwood.Game;

/// <summary>A notice as the player holds it.</summary>
public sealed class NoticeUnit {
    private const string KeyPrefix = "NMU-";

    public NoticeCloudUnit cloudUnit = new();
    public IntBitSwitch status = new();
    public long receiveTime;
    public int receiveCount;

    public static NoticeUnit? LoadUnit(string noticeId) => DataCoder.LoadValue<NoticeUnit>(KeyPrefix + noticeId);
    public void Save() => DataCoder.SaveValue(KeyPrefix + cloudUnit.header.id, this);

    public bool IsStatus(NoticeStatusFlag statusFlag) => status.IsSwitchEnabled((int)statusFlag);

    /// <summary>Whatever comes after reading ends "not received" and "unread".</summary>
    public void ChangeSataus(NoticeStatusFlag statusFlag, bool active) {
        if (active && statusFlag > NoticeStatusFlag.未阅读) {
            status.SetSwitch((int)NoticeStatusFlag.未收到, enable: false);
            status.SetSwitch((int)NoticeStatusFlag.未阅读, enable: false);
        }
        status.SetSwitch((int)statusFlag, active);
    }
}
