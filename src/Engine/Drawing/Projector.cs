namespace Lanternwood.Engine;

/// <summary>
/// Says how the shadow map of its scene is made: the light shines along its node's forward axis. While it is inactive nothing casts a
/// shadow. A scene without one has the default light, and everything casts.
/// </summary>
public sealed class Projector : Component {
    public static Projector? Main { get => field.OrNone(); private set; }

    /// <summary>Texels along the map, at most what the quality allows.</summary>
    public int TextureSize = int.MaxValue;
    /// <summary>Layer masks. A node on layer 0 counts as being on its parent's layer.</summary>
    public uint Casters = uint.MaxValue, IgnoredReceivers;

    protected internal override void OnCreated() => Main = this;
}
