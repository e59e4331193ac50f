namespace Lanternwood.Game;

/// <summary>Whether this device is among the share that gets an update. It is drawn once, and again when version or share change.</summary>
public sealed class Rollout(string versionKey, string percentKey, string isInKey) {
    private readonly AutoSaveValue<string> drawnVersion = new(versionKey, "");
    private readonly AutoSaveValue<int> drawnPercent = new(percentKey, -1);
    private readonly AutoSaveValue<bool> isIn = new(isInKey);

    /// <summary>The version is newer than the running one, and this device is in its share: a percentage, or all if none is given.</summary>
    public bool Offers(string versionName, ToleranceJsonData share) {
        if (VekUtils.ConvertVersionNameToVersionCode(versionName) <= VekUtils.ThisVersionNameIntValue) return false;
        int percent = share.HasError ? 100 : share.AsInt;
        if (drawnVersion.Value != versionName || drawnPercent.Value != percent) {
            drawnVersion.Value = versionName;
            drawnPercent.Value = percent;
            isIn.Value = Rng.Game.Below(0, 100) < percent;
        }
        return isIn.Value;
    }
}
