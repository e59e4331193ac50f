using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The run has ended: says how far it went, and leads to the next one.</summary>
public sealed class SettlementPanel : BasePanel {
    private const float CountTime = 0.9f;

    [Authored] public Text LevelText = null!, RankingText = null!;
    /// <summary>Time, kills, bosses, coins.</summary>
    [Authored] public List<Text> RecordText = [];
    /// <summary>Never came so far.</summary>
    [Authored] public Node newImage = null!;

    public override void OnEnter() {
        base.OnEnter();
        var level = LevelManager.instance;
        var hero = GameManager.instance.player;
        int reached = Math.Max(hero.isDead ? level.Level - 1 : level.Level, 0);
        MusicManager.StopMusic();
        MusicManager.PlaySoundMustPlay(hero.isDead ? "Sound/sound_fail" : "Sound/sound_success");
        UserDataManager.instance.isNewPlayer = false;
        bool isBest = level.curSchemaType == SchemaType.EndlessSchema ? UserDataManager.instance.RecordEndlessScore(hero.playerRole, reached)
            : UserDataManager.instance.BestScoreRecord(level.chapter, reached, level.curSchemaType);
        LevelText.Value = string.Format(CultureInfo.InvariantCulture, "UI_行程界面_到达".ToText(), reached);
        RankingText.Value = (hero.isDead ? "UI_行程界面_倒下" : "UI_行程界面_通关").ToText();
        var time = TimeSpan.FromSeconds(hero.gameTime);
        RecordText[0].Value = $"{(int)time.TotalMinutes}:{time.Seconds:00}";
        int[] counts = [hero.killNum, hero.killBossNum, hero.currentCoin];
        Tween.Timer(Node, CountTime).Unscaled().OnUpdate(share => {
            for (int i = 0; i < counts.Length; i++) RecordText[i + 1].Value = Space.Round(counts[i] * share).ToString(CultureInfo.InvariantCulture);
        });
        newImage.Active = isBest && reached > 0;
        newImage.LocalScale = Vector3.Zero;
        Tween.Sequence(newImage).Unscaled().Wait(CountTime).Append(Tween.Scale(newImage, 1.3f, 0.15f)).Append(Tween.Scale(newImage, 1, 0.1f));
        BattleDataManager.instance.ResetData();
    }

    public override void OnExit() {
        canvasGroup.Interactable = false;
        UIManager.Instance.PushPanel(UIPanelType.INTERLUDE_PANEL);
        Tween.Timer(this, 0.5f).Unscaled().OnComplete(static () => ExTools.LoadScene("MainScene"));
    }
}
