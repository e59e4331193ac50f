namespace Lanternwood.Game;

/// <summary>A notice as the server defines it.</summary>
public sealed class NoticeCloudUnit {
    public NoticeCloudUnitHeader header = new();
    public NoticeType type;
    public string extraArgs = "", content = "";
    public List<GiftItemInfo> giftItems = [];
    public int expireDuration;
    public long expireTime;

    public ToleranceJsonData extraArgsAsJson => Json.Parse(extraArgs);
}
