namespace Lanternwood.Engine;

/// <summary>What a picture shows of the scene, gathered anew for each. What belongs to the scenery goes into the scenery's own picture.</summary>
internal sealed class VisibleScene(SceneryPicture scenery) {
    private Viewpoint viewpoint;
    /// <summary>Layer masks.</summary>
    private uint casters, unshadowed;

    public MeshBatches Meshes { get; } = new();
    public FlatBatch Flats { get; } = new();

    public void Gather(in Viewpoint viewpoint) {
        this.viewpoint = viewpoint;
        var projector = Projector.Main;
        casters = projector is { Active: false } ? 0 : projector?.Casters ?? uint.MaxValue;
        unshadowed = projector?.IgnoredReceivers ?? 0;
        Meshes.Clear();
        Flats.Clear();
        scenery.Clear(viewpoint.Level);
        foreach (var root in Scenes.Roots) Gather(root, Matrix4x4.Identity, moving: false, still: false, layer: 0);
        Meshes.Upload();
        Flats.Build(viewpoint.Camera.Node);
    }

    /// <summary>Also what the scenery's own picture would show.</summary>
    public void AddScenery() {
        if (scenery.Things.Count == 0) return;
        foreach (var thing in scenery.Things) AddIfSeen(thing);
        Meshes.Upload();
    }

    /// <param name="offset">From the pose in the scene to the interpolated pose, if moving.</param>
    /// <param name="still">Whether it belongs to the scenery.</param>
    private void Gather(Node node, in Matrix4x4 offset, bool moving, bool still, int layer) {
        if (!node.ActiveInTree) return;
        if (node.Layer != 0) layer = node.Layer;
        var parts = node.ComponentList;
        for (int i = 0; i < parts.Count; i++) {
            if (parts[i] is Scenery) still = Renderer.Quality.KeepsScenery;
            else if (parts[i] is Animator or Body) still = false;
            if (moving || parts[i] is not Body { Enabled: true } body || !Interpolation.TryGetOffset(body, out var own)) continue;
            Gather(node, own, moving: true, still: false, layer);
            return;
        }
        ISteady? steady = null;
        for (int i = 0; i < parts.Count; i++) {
            if (!parts[i].Enabled) continue;
            // What is below a figure belongs to its panel, not to the world.
            if (parts[i] is Figure) return;
            if (parts[i] is MeshView view) {
                if (view.Mesh is { } mesh) Add(view, mesh, moving ? node.World * offset : node.World, still, 1u << layer);
            }
            else if (parts[i] is FlatView flat) Flats.Add(flat, moving ? Vector3.Transform(node.Position, offset) - node.Position : default);
            else if (moving && parts[i] is ISteady found) steady = found;
        }
        var below = steady is null ? offset : Matrix4x4.CreateTranslation(Interpolation.Shift(node));
        for (int i = 0; i < node.Children.Count; i++) Gather(node.Children[i], below, moving, still, layer);
    }

    private void Add(MeshView view, Mesh mesh, in Matrix4x4 place, bool still, uint layerBit) {
        var placed = new PlacedMesh(mesh, view.Material, place,
            view.CastsShadow && (casters & layerBit) != 0, view.Outlined, (unshadowed & layerBit) != 0);
        if (still && view is { Material: { Kind: "clay" or "glow", ShowsThrough: false }, ShadowSlots: null }) {
            scenery.Add(placed);
            return;
        }
        // Nobody misses a shadow in a crowd.
        if (Renderer.Quality.KeepsScenery && Meshes.HasCrowdOf(placed)) placed = placed with { CastsShadow = false };
        if (!AddIfSeen(placed)) return;
        if (placed.CastsShadow && Renderer.Quality.KeepsScenery) scenery.MarkShadow(placed, viewpoint);
        if (view.ShadowSlots is not { } slots) return;
        foreach (var slot in slots) Meshes.Add(placed with { Material = slot, CastsShadow = false, Outlined = false, Unshadowed = false });
    }

    private bool AddIfSeen(in PlacedMesh thing) {
        var place = thing.Place;
        float x = new Vector3(place.M11, place.M12, place.M13).LengthSquared();
        float y = new Vector3(place.M21, place.M22, place.M23).LengthSquared();
        float z = new Vector3(place.M31, place.M32, place.M33).LengthSquared();
        float scale = MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
        // What stands beside the picture may still throw its shadow into it.
        if (!Camera.Sees(viewpoint.ViewProjection, viewpoint.Camera.Size, place.Translation, thing.Mesh.Reach * scale + PlacedMesh.LongestShadow))
            return false;
        if (IsInPicture(thing)) {
            Meshes.Add(thing);
            if (thing.Material.ShowsThrough) Meshes.AddThrough(thing);
        }
        else if (thing.CastsShadow) Meshes.AddShadow(thing);
        return true;
    }

    /// <summary>By the box around the mesh, with a margin for its outline.</summary>
    private bool IsInPicture(in PlacedMesh thing) {
        const float Edge = 1.01f;
        var (middle, half) = thing.BoxIn(viewpoint.ViewProjection);
        return MathF.Abs(middle.X) - half.X < Edge && MathF.Abs(middle.Y) - half.Y < Edge;
    }
}
