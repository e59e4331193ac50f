namespace Lanternwood.Engine;

/// <summary>Draws a mesh at its node's place.</summary>
public class MeshView : Component {
    public virtual Mesh? Mesh { get; set; }
    public Material Material { get; set; } = new();
    [Authored] public bool CastsShadow { get; set; } = true;
    [Authored] public bool Outlined { get; set; } = true;
}
