namespace Lanternwood.Engine;

/// <summary>The time of day: what the sun gives, and the sky from above and below. The newest active one counts.</summary>
public sealed class Daylight : Component {
    private static readonly List<Daylight> all = [];
    private static readonly Daylight noon = new();

    public static Daylight Current => all.Count > 0 ? all[^1] : noon;

    public Color Sun = new(0.88f, 0.76f, 0.56f), Sky = new(0.37f, 0.43f, 0.6f), Below = new(0.27f, 0.22f, 0.27f);

    internal static void Reset() => all.Clear();
    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);
}
