namespace Lanternwood.Game;

/// <summary>A notice that the player can only take note of.</summary>
public sealed class AlertPanel_Policy : BasePanel {
    [Authored] public Button btn_know = null!;

    public void Init(Action? startAct) {
        btn_know.Clicked.Clear();
        btn_know.Clicked.Add(() => {
            Close();
            startAct?.Invoke();
        });
    }
}
