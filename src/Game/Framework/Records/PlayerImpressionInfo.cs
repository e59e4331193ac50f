namespace Lanternwood.Game;

/// <summary>What was decided about a hint for this player, and whether it was shown.</summary>
[SavedAs("PlayerImpressionInfo")]
public sealed class PlayerImpressionInfo : DynamicInfo<PlayerImpressionStaticInfo> {
    public bool hasImpression;
    /// <summary>0 not decided, 1 meant for this player, 2 not.</summary>
    public byte dealPlayerFlag;

    public bool HasDealPlayerFlag => dealPlayerFlag != 0;
    public bool HasImpressed => hasImpression;
    public bool CanImpression => !hasImpression && dealPlayerFlag == 1 && StaticInfo.impressionType != PlayerImpressionType.Disable;

    public void DealPlayerFlag(bool canImpression) {
        dealPlayerFlag = (byte)(canImpression ? 1 : 2);
        Save();
    }

    public void Impress() {
        if (hasImpression) return;
        hasImpression = true;
        Save();
    }
}
