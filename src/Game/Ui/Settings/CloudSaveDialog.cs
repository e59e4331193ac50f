namespace Lanternwood.Game;

/// <summary>What the player sees of the cloud save: the upload, and the offer to take a newer save from the cloud.</summary>
public static class CloudSaveDialog {
    /// <summary>Seconds for which an upload keeps the player waiting.</summary>
    private const float LongestWait = 30;

    /// <summary>An upload goes on while the player does something else.</summary>
    private static bool isInBackground;

    private static UIManager Ui => UIManager.Instance;

    /// <summary>It may sign the player in on the way.</summary>
    public static void Upload(Action then) {
        if (isInBackground) {
            ShowUnfinished();
            return;
        }
        bool isAnswered = false;
        Ui.ShowLoading();
        Track("同步开始");
        VekGameService.UploadSave(OnAnswer, autoSignInIfNeeded: true, isTooLate: static () => isInBackground);
        Ui.DelayCall(LongestWait, () => {
            // The login panel takes the place of the overlay.
            if (isAnswered || !Ui.IsLoading) return;
            isInBackground = true;
            Ui.CloseLoading();
            ShowUnfinished();
        });

        void OnAnswer(SyncCloudSaveQueryResult result) {
            isAnswered = true;
            if (isInBackground) {
                isInBackground = false;
                Show(result);
                return;
            }
            OnUploaded(result);
            then();
        }
    }

    private static void ShowUnfinished() => Ui.ShowTip("UI_设置界面_尚未上传".ToText());

    public static void OnUploaded(SyncCloudSaveQueryResult result) {
        Ui.CloseLoading();
        Show(result);
    }

    private static void Show(SyncCloudSaveQueryResult result) {
        const string Failed = "同步失败!\n请登录非游客账号后再次尝试";
        switch (result) {
            case SyncCloudSaveQueryResult.SyncFailed: Report("上传失败", Failed); break;
            case SyncCloudSaveQueryResult.SyncFailedByNotSignIn: Report("上传失败-未登录", Failed); break;
            case SyncCloudSaveQueryResult.UploadSuccess: Report("上传成功", "UI_设置界面_成功上传"); break;
            case SyncCloudSaveQueryResult.NeedDownload: OfferDownload(); break;
        }
    }

    private static void OfferDownload() {
        if (Ui.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } offer) return;
        offer.ShowAlert(Download, () => Close("需要下载-放弃下载"), "UI_设置界面_需要下载".ToText(), "UI_设置界面_提示".ToText());
        offer.SetBtnTxt("UI_设置界面_是".ToText(), "UI_设置界面_否".ToText());

        void Download() {
            Close("需要下载-开始下载");
            Ui.ShowLoading();
            VekGameService.DownloadAndReplaceSave(OnDownloaded, autoSignInIfNeeded: true);
        }

        void Close(string choice) {
            Track(choice);
            ExTools.ButtonSound("Sound/sound_btn");
            offer.ClosePanel();
        }
    }

    /// <summary>The game must start again to read the save that has replaced its own.</summary>
    private static void OnDownloaded(bool isReplaced) {
        Ui.CloseLoading();
        if (!isReplaced) {
            Report("需要下载-下载失败", "UI_设置界面_同步失败");
            return;
        }
        Track("需要下载-下载成功");
        if (Ui.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } notice) return;
        notice.ShowAlert(Quit, null, "UI_设置界面_下载成功".ToText(), "UI_设置界面_提示".ToText());
        notice.SetBtnTxt("UI_设置界面_退出游戏".ToText(), "");
    }

    private static void Quit() {
        ExTools.ButtonSound("Sound/sound_btn");
        SDKManager.ExitGame();
    }

    private static void Report(string outcome, string textId) {
        Track(outcome);
        Ui.ShowTip(textId.ToText());
    }

    private static void Track(string step) => EventTracker.TrackEvent("SyncData", step);
}
