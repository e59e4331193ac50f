namespace Lanternwood.Game;

/// <summary>Energy that comes back with time. No clock runs yet.</summary>
public static class EnergyManager {
    public static void Init() { }
    public static void ReloadNeededSave() { }
}
