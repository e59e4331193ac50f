namespace Lanternwood.Engine;

/// <summary>Draws a mesh at its node's place.</summary>
public class MeshView : Component {
    public virtual Mesh? Mesh { get; set; }
    public Material Material { get; set; } = new();
    /// <summary>Materials that draw the mesh once more, flattened into a shadow. Mostly null.</summary>
    public List<Material>? ShadowSlots { get; private set; }
    [Authored] public bool CastsShadow { get; set; } = true;
    [Authored] public bool Outlined { get; set; } = true;

    public void AddShadowSlot(Material material) {
        ShadowSlots ??= [];
        ShadowSlots.Add(material);
    }
}
