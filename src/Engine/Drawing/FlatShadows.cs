namespace Lanternwood.Engine;

/// <summary>
/// Draws meshes flattened onto a plane, for the materials in <see cref="MeshView.ShadowSlots"/>. Their parameters are in flatten.vert.glsl.
/// </summary>
internal sealed unsafe class FlatShadows {
    private static readonly string[] kinds = ["PlanarShadow", "PlaneShadow", "PlaneShadowCaster"];

    private readonly List<Material> materials = [];

    /// <summary>After everything opaque, with blending on and depth writes off.</summary>
    public void Draw(MeshBatches meshes, in Viewpoint view) {
        foreach (string kind in kinds) {
            meshes.Find(kind, materials);
            if (materials.Count == 0) continue;
            // A shadow clears the picture's alpha and counts only where that is set, so overlapping faces darken a pixel once.
            Gl.BlendFuncSeparate(Gl.DstAlpha, Gl.One, Gl.Zero, Gl.Zero);
            Gl.BlendEquationSeparate(Gl.FuncReverseSubtract, Gl.FuncAdd);
            var shader = view.Use(kind);
            foreach (var material in materials) meshes.Draw(material, shader);
        }
    }
}
