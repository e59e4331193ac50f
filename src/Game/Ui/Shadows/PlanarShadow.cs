namespace Lanternwood.Game;

/// <summary>While it is enabled, every mesh on and below its node is also drawn flat on the level of the node.</summary>
public sealed class PlanarShadow : Component {
    private const float SHADOW_ATTITUDE_OFFSET = 0.01f;

    public readonly Material _shadowMaterial = new() { Kind = nameof(PlanarShadow) };

    protected override void OnEnabled() {
        foreach (var view in Node.GetAllBelow<MeshView>()) view.AddShadowSlot(_shadowMaterial);
    }

    protected override void OnDisabled() {
        foreach (var view in Node.GetAllBelow<MeshView>(inactive: true)) view.ShadowSlots?.Remove(_shadowMaterial);
    }

    protected override void OnLate() => _shadowMaterial["_ShadowAttitude"] = Node.Position.Y + SHADOW_ATTITUDE_OFFSET;
}
