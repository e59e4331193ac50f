namespace Lanternwood.Game;

/// <summary>How an <see cref="EnergyClock"/> refills.</summary>
[Record]
public record struct EnergyClockSettings {
    public string name;
    public int maxEnergy;
    /// <summary>Seconds for one unit.</summary>
    public double recoveryUnitSeconds;
    /// <summary>The clock stands still without network time.</summary>
    public bool isMustNeedWebTime;

    public EnergyClockSettings(string clockName, int maxEnergy, double recoveryUnitEnergySeconds, bool isMustNeedWebTime = false) {
        name = clockName;
        this.maxEnergy = maxEnergy;
        recoveryUnitSeconds = recoveryUnitEnergySeconds;
        this.isMustNeedWebTime = isMustNeedWebTime;
    }
}
