namespace Lanternwood.Game;

// The way from the menu into a run and back.
partial class GameManager {
    private const float MusicOut = 0.55f, MusicIn = 2, MusicRise = 0.25f;
    private const float ScoresDelay = 0.3f, LongestWait = 2.5f;

    private Action? onNewRun;

    /// <summary>Leaves the menu for a run: a new one, or the one that the player chose to continue.</summary>
    /// <param name="onNewRun">
    /// Pays for a new run, in the frame in which it is saved as open: who closes the game on the way has neither paid nor played.
    /// </param>
    public void StartGame(int chapter, Action? onNewRun = null) {
        this.onNewRun = onNewRun;
        var profile = UserDataManager.instance;
        var record = BattleDataManager.instance;
        var hero = profile.PlayerChooseRole.Value;
        EventTracker.TrackEvent("Battle", $"{profile.GameNumber.Value}|{(int)hero}");
        UIManager.Instance.PushPanel(UIPanelType.INTERLUDE_PANEL);
        EnemyManager.instance.enemyList.Clear();
        record.isContinueGame = record.isContinueGameRecord && record.GetGameStatus();
        if (record.isContinueGame && !record.IsSound()) {
            Log.Error($"the saved run: there is no room {record.Level.Value} of chapter {record.Chapter.Value} in mode {(int)record.Mode.Value}; " +
                "a new run begins");
            record.ResetData();
            record.isContinueGame = false;
            record.Mode.Value = SchemaType.NormalSchema;
        }
        // Earlier versions kept what events had taken, and the hero is made before a new run resets the record.
        if (!record.isContinueGame) EventManager.maxHp = 0;
        if (ChapterManager.Row(chapter) is null) chapter = 1;
        trapDamage = ChapterManager.Row(chapter)?.trap.ElementAtOrDefault((int)record.Mode.Value) ?? 0;
        FadeMusicOut(() => {
            record.Chapter.Value = chapter;
            profile.AddRoleGameNum(hero);
            if (profile.GameNumber.Value > 2) profile.OpenWishADFunc();
            ExTools.LoadScene("SampleScene");
            FadeMusicIn();
        });
    }

    /// <summary>Runs the action one frame after the music has faded.</summary>
    public void FadeMusicOut(Action then, float time = MusicOut) {
        float speed = (MusicManager.backMusicSource?.Volume ?? 0) / -time;
        Tween.Timer(this, time).Unscaled()
            .OnUpdate(() => MusicManager.backMusicSource?.Volume += speed * ExTools.GetUnScaledDeltaTime())
            .OnComplete(() => this.DelayCall(0, then));
    }

    public void FadeMusicIn() {
        var settings = UserDataManager.instance.PlaySettingInfo.Value;
        if (settings.isMusic) {
            MusicManager.backMusicSource?.Volume = 0;
            Tween.Timer(MusicManager.backMusicSource, MusicIn).Unscaled()
                .OnUpdate(() => MusicManager.backMusicSource?.Volume += MusicRise * ExTools.GetUnScaledDeltaTime())
                .OnComplete(static () => MusicManager.SetBGMusicVolume(MusicManager.MusicVolume));
        }
        else MusicManager.SetBGMusicVolume(0);
        MusicManager.SetEFMusicVolume(settings.isSoundEffect ? 1 : 0);
    }

    private void SceneLoadListen(string scene) {
        if (!this.Alive()) return;
        UIManager.Instance.CheckGamePause();
        MusicManager.ClearAll();
        InterludePanel.Lift();
        if (scene == "SampleScene") EnterBattle();
        else if (scene == "MainScene") EnterMenu();
    }

    private void EnterBattle() {
        var record = BattleDataManager.instance;
        // An endless run that never left its first room has nothing to continue.
        bool continues = record.isContinueGame && !(record.Mode.Value == SchemaType.EndlessSchema && record.Level.Value == 0);
        record.isContinueGameRecord = false;
        if (!continues) {
            LevelManager.instance.StartGame(selectChapter);
            onNewRun?.Invoke();
        }
        else if (!TryContinue()) {
            // Reload the scene: the hero may hold half of the damaged run. The next hero reads the skills and props when he is made.
            record.ResetData();
            record.isContinueGame = false;
            ExTools.LoadScene("SampleScene");
            return;
        }
        onNewRun = null;
        LevelManager.instance.PlayChapterMusic();
    }

    /// <summary>False if what was saved cannot be played.</summary>
    private bool TryContinue() {
        var record = BattleDataManager.instance;
        record.isContinueGameFirstLevel = true;
        LevelManager.instance.Level = record.Level.Value;
        try {
            record.Load();
            LevelManager.instance.LoadLevel();
            // The game was closed before a level's skill was chosen.
            if (player.lastLevel < player.currentLevel) player.LevelUp();
            return true;
        }
        catch (Exception error) {
            Log.Exception(error, "the saved run");
            return false;
        }
    }

    private void EnterMenu() {
        enterMainUINum++;
        var record = BattleDataManager.instance;
        // One that never left its first room begins again: its price was paid for more than that.
        bool isDropped = UserDataManager.instance.GetBestEndlessScore().level > 0 && record.GetGameStatus()
            && record.Mode.Value == SchemaType.EndlessSchema && record.Level.Value > 0;
        record.RefundJump();
        if (isDropped || record.HasFallen.Value) {
            // A damaged record could name any chapter as passed.
            if (record.IsSound()) RunLoot.Of(record.Level.Value, isSurvived: !record.HasFallen.Value && record.LevelPass.Value == 1).SaveAsPending();
            record.ResetData();
        }
        RunLoot.PayPending();
        LevelManager.instance.DestroyALLEvent();
        if (record.GetGameStatus()) OfferToContinue(record);
    }

    private void OfferToContinue(BattleDataManager record) {
        if (UIManager.Instance.Push<AlertPanel>(UIPanelType.ALERT_PANEL) is not { } offer) return;
        offer.ShowAlert(() => {
            record.isContinueGameRecord = true;
            ExTools.ButtonSound("Sound/sound_btn");
            StartGame(record.Chapter.Value);
        }, () => {
            UserDataManager.instance.TryoutFinish();
            ExTools.ButtonSound("Sound/sound_btn");
            record.ResetData();
            record.isContinueGame = false;
            offer.ClosePanel();
        }, "UI_继续游戏界面_说明".ToText(), "UI_继续游戏界面_标题".ToText());
        offer.MarkHarmful(offer.cancelButton);
    }

    /// <summary>The run is over: shows what it brought.</summary>
    public void StopGame() {
        EventManager.maxHp = 0;
        BattleDataManager.instance.SetGameStatus(false);
        if (!LevelManager.instance.IsEndless) ShowSettlement();
        else Tween.Timer(this, ScoresDelay).OnComplete(() => {
            if (BattleDataManager.instance.lastLoadEndlessScoresStatus == ScoresStatus.Waiting) WaitForScores();
            else ShowSettlement();
        });
    }

    private static void ShowSettlement() => UIManager.Instance.PushPanel(UIPanelType.SETTLEMENTPANEL);

    private void WaitForScores() {
        UIManager.Instance.ShowLoading();
        float left = LongestWait;
        this.Schedule("CheckLoadScores", _ => {
            left -= ExTools.GetUnScaledDeltaTime();
            var status = BattleDataManager.instance.lastLoadEndlessScoresStatus;
            if (left >= 0 && status == ScoresStatus.Waiting) return true;
            Log.Message(status == ScoresStatus.Loaded
                ? "无尽上传分数: 已经等到排行榜分数加载成功，进入结算界面！"
                : "无尽上传分数: 等待排行榜分数加载超时或失败，直接进入结算界面！");
            UIManager.Instance.CloseLoading();
            ShowSettlement();
            return false;
        });
    }
}
