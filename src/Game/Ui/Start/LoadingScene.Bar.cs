namespace Lanternwood.Game;

// The bar: first it follows the download of new tables, then it fills in four seconds. An offered update uses it too.
partial class LoadingScene {
    /// <summary>Share of the bar a second.</summary>
    private const float loadSpeed = 0.25f;
    private const float BarHeight = 210, CancelDelay = 10, BytesPerMebibyte = 1024 * 1024;
    private const float MostBeforeUnpacked = 0.99f;
    private const int UpdateCheckTimeout = 7;

    [Authored] public Text progress = null!;
    [Authored] public Slider progressSlider = null!;
    /// <summary>Cancels the download of new tables.</summary>
    [Authored] public Button cancelBtn = null!;
    /// <summary>The minors' notice holds the bar.</summary>
    public bool isStopUpdate;

    private HotFix.UpdateApkInfo? updateApkInfo;
    private float progressValue, progressValue_up, time;
    /// <summary>The save is from a newer version. Unlike the minors' notice this is final.</summary>
    private bool isRefused;
    private bool isUpdateConfig, mustUpdate, cancelHotFix, requestUpdateFinish, firstRequestUpdate, canUpdateApk;

    private bool isLoadFinish => progressValue >= 1;

    private void HideBar() {
        var bar = progressSlider.Node;
        bar.Rect!.AnchoredPosition = bar.Rect.AnchoredPosition with { Y = BarHeight };
        bar.Active = cancelBtn.Node.Active = false;
        progress.Value = "";
    }

    protected override void OnFrame() {
        if (isStopUpdate || isRefused) return;
        // Unscaled: once the managers are awake, any open panel stops game time.
        float delta = ExTools.GetUnScaledDeltaTime();
        if (!isUpdateConfig) FollowHotFix(delta);
        else if (!isLoadFinish) Fill(delta);
        else if (requestUpdateFinish && !firstRequestUpdate && GameManager.instance.Alive()) FinishLoading();
    }

    private void FollowHotFix(float delta) {
        time += delta;
        if (time >= CancelDelay && !cancelHotFix) cancelBtn.Node.Active = true;
        if (progressSlider.Value < progressValue_up) {
            if (progressValue_up == 1 && cancelHotFix) UpdateFinish();
            else progressSlider.Value = MathF.Min(progressSlider.Value + delta * loadSpeed, progressValue_up);
        }
        if (progressSlider.Value >= 1) UpdateFinish();
    }

    private void Fill(float delta) {
        progressValue = MathF.Min(progressValue + delta * loadSpeed, 1);
        progressSlider.Value = progressValue;
        progress.Value = $"{(int)(progressValue * 100)}%";
    }

    private void FinishLoading() {
        firstRequestUpdate = true;
        if (updateApkInfo is not null) {
            ShowUpdateDialog();
            return;
        }
        EnterMainScene();
        EventTracker.TrackEvent("Loading", $"{(int)(Time.Real - startedAt)}");
    }

    public void CheckUpdate() => HotFix.StartHotFix(OnHotFixFinished, OnHotFixProgress);

    public void OnHotFixProgress(float share) {
        if (!mustUpdate) {
            mustUpdate = true;
            progress.Value = "UI_加载界面_热更新".ToText();
            progressSlider.Node.Active = true;
        }
        // A full bar lets the start-up go on, and the package is not unpacked yet.
        progressValue_up = MathF.Min(share, MostBeforeUnpacked);
    }

    public void OnHotFixFinished(HotFix.HotFixResult result) {
        if (result == HotFix.HotFixResult.Pass) progressValue_up = 1;
        else UpdateFinish();
    }

    [Operation]
    public void CancelHotFix() {
        ExTools.ButtonSound("Sound/sound_btn");
        cancelBtn.Node.Active = false;
        HotFix.CancelHotFix();
        cancelHotFix = true;
    }

    public void RequestUpdate() => HotFix.CheckServerUpdateApkInfo(OnUpdateAnswer, UpdateCheckTimeout);

    /// <summary>Null if no newer version is offered.</summary>
    public void OnUpdateAnswer(HotFix.UpdateApkInfo? offer) {
        requestUpdateFinish = true;
        updateApkInfo = offer;
    }

    public void ShowUpdateDialog() {
        if (Ui.Push<AlertPanel>(UIPanelType.ALERTPANEL_BIG_SCROLLRECT) is not { } dialog) return;
        string message = string.Format("UI_加载界面_新版本".ToText(), updateApkInfo!.versionKey) + "\n" + updateApkInfo.updateNote;
        dialog.ShowAlert(() => Answer("1", UpdateGame), () => Answer("0", EnterMainScene), message, "提示".ToText());
        dialog.SetBtnTxt("去更新".ToText(), "暂时不".ToText());

        void Answer(string choice, Action then) {
            EventTracker.TrackEvent("UpdateVersion", choice);
            dialog.ClosePanel();
            then();
        }
    }

    /// <summary>Downloads the offered version; called again after that, installs it.</summary>
    public void UpdateGame() {
        startBtn.Active = false;
        progressSlider.Node.Active = true;
        HotFix.UpdateApk(updateApkInfo!.versionKey, updateApkInfo.updateUrl, OnUpdateDownloaded, (share, downloaded, total) => {
            progressSlider.Value = share;
            progress.Value = $"{downloaded / BytesPerMebibyte:F2}M/{total / BytesPerMebibyte:F2}M\n{(int)(share * 100)}%";
        });
    }

    private void OnUpdateDownloaded(HotFix.UpdateApkResult result) {
        progressSlider.Node.Active = false;
        canUpdateApk = result == HotFix.UpdateApkResult.Pass;
        if (canUpdateApk) {
            startGameTxt.Key = "安装新版";
            startBtn.Active = true;
            return;
        }
        Ui.ShowTip("更新失败，请检查网络！".ToText());
        ShowUpdateDialog();
    }
}
