namespace Lanternwood.Game;

/// <summary>What was decided about a hint for this player, and whether it was shown.</summary>
[SavedAs("PlayerImpressionInfo")]
public sealed class PlayerImpressionInfo : DynamicInfo<PlayerImpressionStaticInfo> {
    private const byte Undecided = 0, Meant = 1, NotMeant = 2;

    public bool hasImpression;
    /// <summary>Whether the hint is meant for this player.</summary>
    public byte dealPlayerFlag;

    public bool HasDealPlayerFlag => dealPlayerFlag != Undecided;
    public bool HasImpressed => hasImpression;
    public bool CanImpression => !hasImpression && dealPlayerFlag == Meant && StaticInfo.impressionType != PlayerImpressionType.Disable;

    public void DealPlayerFlag(bool canImpression) {
        dealPlayerFlag = canImpression ? Meant : NotMeant;
        Save();
    }

    public void Impress() {
        if (hasImpression) return;
        hasImpression = true;
        Save();
    }
}
