namespace Lanternwood.Game;

/// <summary>Says that something is on its way, over everything else.</summary>
public sealed class LoadingPanel : BasePanel {
    private const float TurnSpeed = 90;

    [Authored] public Node star = null!, starShadow = null!;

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
