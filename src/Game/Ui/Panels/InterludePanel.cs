namespace Lanternwood.Game;

/// <summary>The curtain between the menu and a run. It is destroyed with its scene; meanwhile offers and ads load and the save is uploaded.</summary>
public sealed class InterludePanel : BasePanel {
    private const float FadeTime = 0.5f;

    [Authored] public Text tiptxt = null!;

    protected override void OnStart() => tiptxt.Value = "UI_过场界面_提示".ToText();

    protected override void OnFrame() => Node.ToFront();

    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        UIManager.Instance.CheckGamePause();
        ActivityManager.RefreshByServer(null);
        AdsManager.LoadAdsScene("Event Fairy");
        canvasGroup.Alpha = 0;
        Tween.Alpha(canvasGroup, 1, FadeTime)
            .For(Node).Unscaled()
            .OnComplete(static () => VekGameService.UploadSave(null, autoSignInIfNeeded: false));
    }
}
