namespace Lanternwood.Game;

/// <summary>A pop-up of the menu's chain that bursts in with a prize and lets the next one follow.</summary>
public abstract class CelebrationPanel : BasePanel {
    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        FadeIn();
        mainGO.LocalScale = Vector3.Zero;
        Tween.Sequence(Node).Unscaled().Wait(0.3f)
            .Append(Tween.Scale(mainGO, 1, 0.2f).Ease(Ease.OutBack))
            .Call(() => Get<Animator>()?.SetTrigger("ShowAni"));
    }
}
