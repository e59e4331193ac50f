namespace Lanternwood.Game;

/// <summary>Where a fallen hero may be offered another chance. Nobody offers one yet, so the run ends.</summary>
public sealed class ResurgencePanel : BasePanel {
    public override void OnEnter() {
        SetPanelActive(true);
        this.DelayCall(0, () => {
            UIManager.Instance.BackToLastPanel();
            GameManager.instance.StopGame();
        });
    }
}
