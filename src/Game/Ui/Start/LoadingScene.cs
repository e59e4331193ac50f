namespace Lanternwood.Game;

/// <summary>The first thing a player sees: the heroes around their lantern, and the way into the wood.</summary>
public sealed class LoadingScene : Component {
    private const float FadeTime = 0.6f, CurtainTime = 0.35f;

    [Authored] public Button startBtn = null!;
    /// <summary>Hides the figures until all of them are there; on a first start they are still being made.</summary>
    [Authored] public Image veil = null!;

    /// <summary>A notice holds the start-up.</summary>
    public bool isStopUpdate;

    private bool isOpen;

    public static LoadingScene? instance { get => field.OrNone(); private set; }

    public void CheckLogin() { }

    protected override void OnStart() {
        instance = this;
        MusicManager.PlayMusic("Sound/music_hall");
        startBtn.Clicked.Add(Ask);
    }

    protected override void OnFrame() {
        if (isOpen || Node.AllInScene<ModelView>().Exists(static v => v.Model?.Prepare().IsCompleted == false)) return;
        isOpen = true;
        Tween.Alpha(veil, 0, FadeTime).Unscaled().OnComplete(() => {
            veil.Node.Active = false;
            startBtn.Node.Active = true;
        });
    }

    private void Ask() {
        ExTools.ButtonSound("Sound/sound_btn_start");
        ExTools.ButtonAnimation(startBtn.Node);
        var dialog = UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL)!;
        dialog.ShowAlert(() => Leave(dialog, Go), () => Leave(dialog, Wait), "UI_标题界面_提示".ToText(), "UI_标题界面_欢迎".ToText());
        dialog.SetBtnTxt("UI_标题界面_启程".ToText(), "UI_标题界面_稍后".ToText());
    }

    /// <summary>What the channel said last.</summary>
    public static AntiAddictionType GetAntiState() => VekChannelManager.LastAntiAddictionType;

    private static void Leave(AlertPanel dialog, Action then) {
        ExTools.ButtonSound("Sound/sound_btn");
        dialog.ClosePanel();
        then();
    }

    private static void Wait() => UIManager.Instance.ShowTip("UI_标题界面_等候".ToText());

    /// <summary>The curtain that the next scene begins with already falls here.</summary>
    private void Go() {
        UIManager.Instance.ShowLoading();
        var curtain = Templates.Load("Ui/Curtain")!.Make(Node).Add<Group>(static g => g.Alpha = 0);
        Tween.Alpha(curtain, 1, CurtainTime).Unscaled().OnComplete(Leave);
    }

    /// <summary>Wakes what outlives the scenes, once, and leaves.</summary>
    private void Leave() => this.DelayCall(0, static () => {
        if (!GameManager.instance.Alive()) Templates.Load("Prefab/Managers")!.Make();
        ExTools.LoadScene("MainScene");
    });
}
