namespace Lanternwood.Game;

/// <summary>Says that something is on its way, over everything else.</summary>
public sealed class LoadingPanel : BasePanel {
    private const float TurnSpeed = 90;
    /// <summary>Seconds for which it stays unseen, though touches stop at it: most answers come sooner, and the dark screen would only flash.</summary>
    private const float Patience = 0.3f;

    [Authored] public Node star = null!, starShadow = null!;

    protected override void OnCreated() {
        base.OnCreated();
        canvasGroup.Alpha = 0;
    }

    // It may be asked for again while it is seen.
    public override void OnEnter() {
        float alpha = canvasGroup.Alpha;
        base.OnEnter();
        canvasGroup.Alpha = alpha;
        Tween.Sequence(Node).Unscaled().Wait(alpha > 0 ? 0 : Patience).Append(Tween.Alpha(canvasGroup, 1, 0.1f));
    }

    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        mainGO.LocalScale = Vector3.One;
    }

    protected override void OnFrame() {
        Node.ToFront();
        star.Turn(0, 0, TurnSpeed * Time.StepLength);
        starShadow.Turn(0, 0, TurnSpeed * Time.StepLength);
    }
}
