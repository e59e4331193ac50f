namespace Lanternwood.Game;

/// <summary>A clock as earlier versions saved it.</summary>
public sealed class OldEnergyClock {
    public int nowEnergy;
    public long lastSavedTimestamp;
    public int _we = EnergyClock.NotSaved;
    public long _wt = EnergyClock.NotSaved;
    public EnergyClockSettings clockSettings;
}
