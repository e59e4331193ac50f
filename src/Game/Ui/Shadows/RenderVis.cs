namespace Lanternwood.Game;

/// <summary>Whether the camera sees the model or mesh on its node.</summary>
public sealed class RenderVis : Component {
    public bool IsVisible => Get<ModelView>()?.Seen
        ?? (Get<MeshView>() is { Active: true, Mesh: { } mesh } && Camera.Main?.Sees(Node.Position, mesh.Reach * Node.Scale.X) == true);
}
