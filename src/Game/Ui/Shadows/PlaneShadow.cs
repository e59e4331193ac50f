namespace Lanternwood.Game;

/// <summary>A shadow along the scene's light that fades away from its owner. Meshes that are added later get none.</summary>
public sealed class PlaneShadow : Component {
    public Node? mLight;
    public readonly List<Material> mMatList = [];

    protected override void OnCreated() {
        mLight = Node.Named("Directional Light");
        if (mLight is null) Log.Error($"{Node.Path}: the scene has no 'Directional Light'");
        foreach (var view in Node.GetAllBelow<MeshView>()) {
            var material = new Material { Kind = nameof(PlaneShadow) };
            view.AddShadowSlot(material);
            mMatList.Add(material);
        }
    }

    protected override void OnFrame() {
        if (mLight is null) return;
        foreach (var material in mMatList) {
            material.SetVector("_WorldPos", new(Node.Position, 0));
            material.SetVector("_ShadowProjDir", new(mLight.Forward, 0));
            material.SetVector("_ShadowPlane", new(0, 1, 0, 0.1f));
            material.SetVector("_ShadowFadeParams", new(0, 1.5f, 0.7f, 0));
            material["_ShadowFalloff"] = 1.35f;
        }
    }
}
