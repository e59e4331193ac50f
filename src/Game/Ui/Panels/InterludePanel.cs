namespace Lanternwood.Game;

/// <summary>
/// The curtain between the menu and a run. Offers and ads load behind it, and the save is uploaded. It is destroyed with its scene; the next
/// one has its own, which lifts.
/// </summary>
public sealed class InterludePanel : BasePanel {
    private const float FadeTime = 0.5f;
    /// <summary>The first frames of a scene are long. The curtain would jump if it followed them.</summary>
    private const float LongestStep = 1 / 30f;

    /// <summary>A scene ends behind it.</summary>
    private static bool isDown;

    [Authored] public Text tiptxt = null!;

    private bool isLifting;

    /// <summary>For a scene that has just been loaded.</summary>
    public static void Lift() {
        if (!isDown || UIManager.Instance.GetPanel(UIPanelType.INTERLUDE_PANEL, isTop: true) is not InterludePanel curtain) return;
        isDown = false;
        curtain.isLifting = true;
        curtain.canvasGroup.Touchable = false;
    }

    protected override void OnStart() => tiptxt.Value = "UI_过场界面_提示".ToText();

    // By the clock, so that the lantern swings on from scene to scene: an animator that is shown again begins anew.
    protected override void OnEnabled() {
        var animator = mainGO.Get<Animator>()!;
        animator.Play("Swing", start: Time.Real / animator.LengthOf("Swing") % 1);
    }

    protected override void OnFrame() {
        Node.ToFront();
        if (!isLifting) return;
        canvasGroup.Alpha -= MathF.Min(Time.RealDelta, LongestStep) / FadeTime;
        if (canvasGroup.Alpha <= 0) Node.Active = isLifting = false;
    }

    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        UIManager.Instance.CheckGamePause();
        ActivityManager.RefreshByServer(null);
        AdsManager.LoadAdsScene("Event Fairy");
        isDown = true;
        isLifting = false;
        canvasGroup.Alpha = 0;
        Tween.Alpha(canvasGroup, 1, FadeTime)
            .For(Node).Unscaled()
            .OnComplete(static () => VekGameService.UploadSave(null, autoSignInIfNeeded: false));
    }
}
