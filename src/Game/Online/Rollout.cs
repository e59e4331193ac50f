namespace Lanternwood.Game;

/// <summary>Whether this device is among the share that gets an update. It is drawn once, and again when version or share change.</summary>
public sealed class Rollout(string versionKey, string percentKey, string isInKey) {
    private readonly AutoSaveValue<string> drawnVersion = new(versionKey, "");
    private readonly AutoSaveValue<int> drawnPercent = new(percentKey, -1);
    private readonly AutoSaveValue<bool> isIn = new(isInKey);

    public bool Includes(string versionName, int percent) {
        if (drawnVersion.Value != versionName || drawnPercent.Value != percent) {
            drawnVersion.Value = versionName;
            drawnPercent.Value = percent;
            isIn.Value = Rng.Game.Below(0, 100) < percent;
        }
        return isIn.Value;
    }
}
