namespace Lanternwood.Game;

/// <summary>
/// What every screen over the game has in common: it unfolds and folds, is locked while another one covers it, and may
/// pause the game. Its template has a child "mainGO" that moves, and perhaps a "mask" around it that closes the panel when touched.
/// </summary>
public class BasePanel : Component {
    public Group canvasGroup = null!;
    public string name = "";
    public Button? maskButton;
    public Node mainGO = null!;
    /// <summary>The game stands still while it is open.</summary>
    [Authored] public bool isPause = true;

    /// <summary>False from the moment it is closed or covered, so that a second press in the same frame can be told from the first.</summary>
    public bool IsOnTop => UIManager.Instance.mPanelStack.TryPeek(out var top) && top == this;

    protected override void OnCreated() {
        name = GetType().Name + ">>";
        canvasGroup = Node.GetOrAdd<Group>();
        if (Node.Find("mask") is { } mask) {
            maskButton = mask.Get<Button>() ?? mask.Add<Button>(static b => b.PressScale = 1);
            maskButton.GreyWhenOff = false;
            maskButton.Clicked.Add(Dismiss);
        }
        mainGO = Node.Find("mainGO") ?? throw new InvalidOperationException($"{Node.Name} has no mainGO");
        UIManager.Instance.CheckGamePause();
    }

    public virtual void OnEnter() {
        canvasGroup.Alpha = 1;
        ScaleAnimOpen();
        canvasGroup.Touchable = true;
        SetPanelActive(true);
        SetPanelInteractable(true);
        UIManager.Instance.CheckGamePause();
    }

    /// <summary>Unfolds. Kills the panel's tweens first, so that a closing animation cannot hide it again.</summary>
    public virtual void ScaleAnimOpen() {
        Tweens.Kill(Node);
        MusicManager.PlaySoundA("Sound/sound_open");
        SetScaleY(0);
        FadeIn();
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(mainGO, Axis.Y, 1.1f, 0.1f))
            .Append(Tween.Scale(mainGO, Axis.Y, 1, 0.05f))
            .Call(() => UIManager.Instance.CheckGamePause());
    }

    /// <summary>For every opening: else the panel's shade and scenery are there from one frame to the next.</summary>
    protected void FadeIn() {
        // One that takes its own place is still folding. Its shade stays, or the room behind would flash up.
        bool isFolding = Node.Active && !canvasGroup.Touchable;
        if (!isFolding) canvasGroup.Alpha = 0;
        Tween.Alpha(canvasGroup, 1, 0.1f).For(Node).Unscaled();
    }

    /// <summary>Another panel covers it.</summary>
    public virtual void OnPause() {
        SetPanelInteractable(false);
        UIManager.Instance.CheckGamePause();
    }

    public virtual void OnResume() {
        SetPanelInteractable(true);
        UIManager.Instance.CheckGamePause();
    }

    public virtual void OnExit() {
        SetPanelInteractable(false);
        // While it folds, the player can already press what lies behind.
        canvasGroup.Touchable = false;
        Tweens.Kill(Node);
        CloseAni();
    }

    public virtual void CloseAni() {
        SetScaleY(1);
        // Its shade goes late: where another panel follows, the room behind must not flash up between the two.
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(mainGO, Axis.Y, 0, 0.1f))
            .Insert(0, Tween.Alpha(canvasGroup, 0, 0.1f).Ease(Ease.InCubic))
            .Call(() => {
                SetPanelActive(false);
                UIManager.Instance.CheckGamePause();
            });
    }

    /// <summary>Closes the panel on top, whichever that is.</summary>
    [Operation]
    public void Close() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        UIManager.Instance.BackToLastPanel();
    }

    /// <summary>The player leaves it without an answer, as by a touch beside it.</summary>
    [Operation] public virtual void Dismiss() => Close();

    /// <summary>Closes it, and lets the menu show its next pop-up.</summary>
    protected void CloseAndContinue() {
        if (!IsOnTop) return;
        Close();
        MainUI.instance?.CheckPopPanel();
    }

    public void SetPanelActive(bool isActive) {
        Node.Active = isActive;
        UIManager.Instance.CheckGamePause();
    }

    public void SetPanelInteractable(bool isInteractable) {
        canvasGroup.Interactable = isInteractable;
        UIManager.Instance.CheckGamePause();
    }

    public void ChangePause(bool pause) {
        isPause = pause;
        UIManager.Instance.CheckGamePause();
    }

    private void SetScaleY(float scale) => mainGO.LocalScale = mainGO.LocalScale with { Y = scale };
}
