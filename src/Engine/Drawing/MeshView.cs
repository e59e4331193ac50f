namespace Lanternwood.Engine;

/// <summary>Draws a mesh at its node's place.</summary>
public class MeshView : Component {
    [Hidden] public virtual Mesh? Mesh { get; set; }
    [Hidden] public Material Material { get; set; } = new();
    public bool CastsShadow { get; set; } = true;
    public bool Outlined { get; set; } = true;
}
