using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>
/// Draws meshes flattened onto a plane, for the materials in <see cref="MeshView.ShadowSlots"/>. Their parameters are in flatten.vert.glsl.
/// </summary>
internal sealed class FlatShadows {
    private const int DestinationAlpha = 0x0304, ReverseSubtract = 0x800B;
    private static readonly string[] kinds = ["PlanarShadow", "PlaneShadow", "PlaneShadowCaster"];

    private readonly List<Material> materials = [];

    /// <summary>After everything opaque, with blending on and depth writes off.</summary>
    public void Draw(MeshBatches meshes, in Viewpoint view) {
        foreach (string kind in kinds) {
            meshes.Find(kind, materials);
            if (materials.Count == 0) continue;
            // A shadow clears the picture's alpha and counts only where that is set, so overlapping faces darken a pixel once.
            Rlgl.SetBlendFactorsSeparate(DestinationAlpha, Gl.One, 0, 0, ReverseSubtract, Gl.Add);
            Rlgl.SetBlendMode(BlendMode.CustomSeparate);
            var shader = view.Use(kind);
            foreach (var material in materials) meshes.Draw(material, shader);
        }
    }
}
