namespace Lanternwood.Engine;

/// <summary>Draws one part of a model, once its mesh is made.</summary>
public sealed class PartView : MeshView {
    public ModelPart? Part { get; set; }
    public override Mesh? Mesh { get => base.Mesh ?? Part?.Mesh; set => base.Mesh = value; }
}
