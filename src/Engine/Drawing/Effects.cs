namespace Lanternwood.Engine;

/// <summary>Moves trails and particles on, with or without a picture.</summary>
public static class Effects {
    private static readonly List<IEffect> active = [];

    internal static void Reset() {
        active.Clear();
        Camera.Reset();
        Lamp.Reset();
        Fields.Asset(Ramp.Parse);
        Fields.Asset(Gradient.Parse);
        Fields.Asset(Material.Parse);
    }

    internal static void Add(IEffect effect) => active.Add(effect);
    internal static void Remove(IEffect effect) => active.Remove(effect);

    internal static void Tick() {
        float delta = Time.Paused ? 0 : Time.Delta;
        for (int i = 0; i < active.Count; i++) active[i].Tick(delta);
    }
}
