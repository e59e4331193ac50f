namespace Lanternwood.Game;

/// <summary>Gives planar shadows to the children of one node for as long as it is enabled.</summary>
public sealed class Example : Component {
    [Authored] public Node ShadowingLight = null!, ShadowingObjectsRootGO = null!;
    [Authored] public Color ShadowColor;

    public void EnablePlanarShadow(bool enabled) {
        foreach (var child in ShadowingObjectsRootGO.Children) {
            PlanarShadows.ShadowingLightDirection = ShadowingLight.Forward;
            PlanarShadows.ShadowColor = ShadowColor;
            PlanarShadows.EnableShadowOnObject(child, enabled);
        }
    }

    protected override void OnEnabled() => EnablePlanarShadow(true);
    protected override void OnDisabled() => EnablePlanarShadow(false);
}
