namespace Lanternwood.Game;

/// <summary>Throws the shadow of the meshes on and below its node onto a ground that may move and tilt.</summary>
public sealed class PlaneShadowCaster : Component {
    [Authored] public Node reciever = null!;

    private readonly Material material = new() { Kind = nameof(PlaneShadowCaster) };

    protected override void OnCreated() {
        foreach (var render in Node.GetAllBelow<MeshView>()) render.AddShadowSlot(material);
    }

    protected override void OnFrame() {
        material.SetMatrix("_World2Ground", reciever.WorldInverse);
        material.SetMatrix("_Ground2World", reciever.World);
    }
}
