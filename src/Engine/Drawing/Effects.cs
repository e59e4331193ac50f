namespace Lanternwood.Engine;

/// <summary>Moves trails and particles on, with or without a picture.</summary>
public static class Effects {
    internal static void Reset() => Camera.Reset();
    internal static void Tick() { }
}
