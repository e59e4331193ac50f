namespace Lanternwood.Game;

/// <summary>Scrolls the picture on its mesh.</summary>
public sealed class AnimationUV : Component {
    [Authored] public bool moveX, moveY;
    [Authored] public float speedX = 0.1f, speedY = 0.1f;

    private Material? material;

    protected override void OnStart() {
        if (Get<MeshView>() is { } view) {
            view.Material = view.Material.Copy();
            material = view.Material;
        }
        else material = Get<ModelView>()?.Material;
    }

    protected override void OnFrame() => material?.Offset += new Vector2(moveX ? speedX : 0, moveY ? speedY : 0) * Time.Delta;
}
