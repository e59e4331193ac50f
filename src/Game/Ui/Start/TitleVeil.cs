namespace Lanternwood.Game;

/// <summary>Hides the title's figures until all of them have their meshes; on a first start those are still being made.</summary>
public sealed class TitleVeil : Component {
    private const float FadeTime = 0.6f;

    protected override void OnFrame() {
        if (!Window.IsOpen || Node.AllInScene<ModelView>().Exists(static view => view.Model?.Prepare().IsCompleted == false)) return;
        Enabled = false;
        Tween.Alpha(Get<Image>()!, 0, FadeTime).Unscaled().OnComplete(() => Node.Active = false);
    }
}
