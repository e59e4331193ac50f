namespace Lanternwood.Engine;

/// <summary>A small light that warms what is near it. The four oldest count.</summary>
public sealed class Lamp : Component {
    internal const int Most = 4;

    private static readonly string[] places = Names("lampPlace"), colors = Names("lampColor");
    private static readonly List<Lamp> all = [];

    [Authored] public Color Color = new(1, 0.72f, 0.36f);
    /// <summary>Where its light ends.</summary>
    [Authored] public float Reach = 10;
    /// <summary>How restless it is, as a share of its light.</summary>
    [Authored] public float Flicker;

    internal static bool Any => all.Count > 0;

    internal static void Reset() => all.Clear();
    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    internal static void Light(ShaderProgram shader) {
        int count = Math.Min(all.Count, Most);
        shader.Set("lamps", count);
        for (int i = 0; i < count; i++) {
            var lamp = all[i];
            float time = Time.Real * 7 + lamp.Id;
            float bright = 1 + lamp.Flicker * (MathF.Sin(time) * 0.5f + MathF.Sin(time * 1.7f) * 0.3f + MathF.Sin(time * 3.1f) * 0.2f);
            shader.Set(places[i], new Vector4(lamp.Node.Position, lamp.Reach));
            shader.Set(colors[i], new Vector3(lamp.Color.R, lamp.Color.G, lamp.Color.B) * bright);
        }
    }

    private static string[] Names(string array) => [.. Enumerable.Range(0, Most).Select(i => $"{array}[{i}]")];
}
