namespace Lanternwood.Game;

/// <summary>Hands the light and the colour of all planar shadows to the renderer.</summary>
public sealed class PlanarShadows : Component {
    public static Vector3 ShadowingLightDirection { get; set; }
    public static Color ShadowColor { get; set; }

    public static void EnableShadowOnObject(Node node, bool enabled) {
        var shadow = enabled ? node.GetOrAdd<PlanarShadow>() : node.Get<PlanarShadow>();
        shadow?.Enabled = enabled;
    }

    protected override void OnLate() {
        Material.Global.SetVector("_ShadowingLightDir", new(ShadowingLightDirection, 0));
        Material.Global.SetColor("_ShadowColor", ShadowColor);
    }
}
