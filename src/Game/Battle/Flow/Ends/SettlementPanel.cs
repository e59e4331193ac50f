namespace Lanternwood.Game;

/// <summary>The end of a run. Entering records it and shows what it brought; leaving pays that and goes to the menu.</summary>
public sealed class SettlementPanel : BasePanel {
    private const float SlideTime = 0.7f, RowWay = 200, CellGap = 0.2f, CellGrowTime = 0.3f, PaperMargin = 50;
    /// <summary>Seconds that the coins get to fly, and the curtain to fall.</summary>
    private const float CoinTime = 1, CurtainTime = 1;

    /// <summary>The heroes' figures, by role.</summary>
    [Authored] public List<Node> whoList = [];
    /// <summary>Time, kills, bosses, elite rooms.</summary>
    [Authored] public List<Group> record = [];
    [Authored] public List<Text> RecordText = [];
    [Authored] public float animationSpeed = 0.3f;
    [Authored] public Text LevelText = null!, RankingText = null!;
    /// <summary>The stamp for a new best.</summary>
    [Authored] public Group newImage = null!;
    /// <summary>For a hero who has come through: a stamp, light behind him, and a shower of paper.</summary>
    [Authored] public Group passed = null!;
    [Authored] public Node triumph = null!, confetti = null!;
    [Authored] public Node rankingShow = null!;
    /// <summary>The grid of skills and props, and the hidden icon that its icons are copies of.</summary>
    [Authored] public Node itemlist = null!, skillGo = null!;
    /// <summary>Behind a skill, a prop.</summary>
    [Authored] public List<Picture?> skillPropItem = [];
    /// <summary>The rewards with their heading, their grid, and the hidden cell that its cells are copies of.</summary>
    [Authored] public Node rewardItemList = null!, rewardParent = null!, rewardLittleItem = null!;
    /// <summary>What scrolls, the paper behind it, and the roller at the paper's end.</summary>
    [Authored] public Node content = null!, bottomObject = null!, extendImage = null!;
    [Authored] public float minHight = 700;

    public List<Vector3> startPosList = [];
    public Vector3 mainStartLocalPos;
    /// <summary>Seconds in which the reward cells appear.</summary>
    public float distanceAni;
    public RunLoot? loot;

    /// <summary>The menu, loaded and held back.</summary>
    private SceneLoad? async;

    private static CharacterPlayer Hero => GameManager.instance.player;
    private static SchemaType Mode => GameManager.instance.selectSchemaType;
    private static bool IsChallenge => UserDataManager.instance.CurSchemaIsChallenge.Value;

    protected override void OnCreated() {
        base.OnCreated();
        startPosList = record.ConvertAll(static row => row.Node.LocalPosition);
        foreach (var row in record) {
            row.Node.LocalPosition -= Vector3.UnitX * RowWay;
            row.Alpha = 0;
        }
        mainStartLocalPos = mainGO.LocalPosition;
    }

    public override void OnEnter() {
        try {
            OldOnEnter();
            for (int i = 0; i < whoList.Count; i++) whoList[i].Active = (int)Hero.playerRole == i + 1;
            triumph.Active = confetti.Active = passed.Node.Active = !Hero.isDead;
            Init();
            base.OnEnter();
            Tween.Sequence(Node).Unscaled().Wait(SlideTime).Call(ShowMood).Call(CheckNewShow);
            ShowRewardItem(loot!);
            ShowSkillTypeList();
            BattleDataManager.instance.ResetData();
        }
        catch (Exception error) {
            Log.Exception(error, "the settlement");
            EventTracker.TrackEvent("SettlementBug", error.ToString());
        }
    }

    /// <summary>Closes the run's books.</summary>
    private void OldOnEnter() {
        loot = RunLoot.Of(LevelManager.instance.Level, isSurvived: !Hero.isDead);
        loot.SaveAsPending();
        async = Scenes.LoadHeld("MainScene");
        GameManager.instance.Run(WarmUp.ForMenu());
        EventTracker.TrackPoint("第一次进入了结算", true, true);
        MusicManager.StopMusic();
        MusicManager.PlaySoundMustPlay(Hero.isDead ? "Sound/sound_fail" : "Sound/sound_success");
        // A banner on its way would flash up again when this panel folds.
        MainGamePanel.instance?.chooseSkill.Active = false;
        if (Hero.isDead) RunRecords.TrackDeath();
        UserDataManager.instance.isNewPlayer = false;
        newImage.Node.Active = loot.RecordScore();
        loot.SaveAsPending();
        UserDataManager.instance.TryoutFinish();
    }

    private void Init() {
        newImage.Alpha = passed.Alpha = 0;
        ShowChapterInfo();
        ShowSettlementInfo();
        this.DelayCall(0.1f, SetBottomObjectSize);
    }

    private void SetBottomObjectSize() =>
        bottomObject.Rect!.Size = bottomObject.Rect.Size with { Y = MathF.Max(content.Rect!.Size.Y, minHight) + PaperMargin };

    private void ShowChapterInfo() {
        string stage = $"{LevelManager.instance.chapter}-{loot!.reached}";
        LevelText.Value = "UI_关卡结算界面_标题".ToText() + "\n" + Mode switch {
            SchemaType.EndlessSchema => $"{loot!.reached}",
            SchemaType.HeroSchema or SchemaType.HellSchema => $"<color=yellow>{stage}</color>",
            _ => stage,
        };
    }

    private void ShowSettlementInfo() {
        var time = new TimestampFormator(Hero.gameTime * 1000, needSecond: true,
            needMinute: true, needHour: true, needDay: false, needMillisecond: false);
        string[] values = ["{0}h{1}m{2}s".ToText(time.H, time.M, time.S), $"{Hero.killNum}", $"{Hero.killBossNum}", $"{Hero.eliteLevelNum}"];
        if (RecordText.Count > values.Length) Log.Error("结算信息列表长度不足");
        foreach (var (label, value) in RecordText.Zip(values)) label.Value = value;
        record[^1].Node.Active = Mode != SchemaType.EndlessSchema;

        RankingText.Value = Ranking() ?? "";
        rankingShow.Active = RankingText.Value.Length > 0;
        rewardItemList.Active = !IsChallenge || Hero.currentCoin > 0;
        if (IsChallenge) RunRecords.RecordMedal();
    }

    private string? Ranking() => Mode switch {
        SchemaType.NormalSchema when !IsChallenge =>
            "UI_关卡结算界面_统计_假排名".ToText($"pass_{LevelManager.instance.chapter}_{LevelManager.instance.Level}".ToText()),
        SchemaType.EndlessSchema when newImage.Node.Active && RunRecords.RecordRank() is { } rank => "UI_关卡结算界面_统计_真排名".ToText(rank),
        _ => null,
    };

    private void ShowRewardItem(RunLoot won) {
        KeyValuePair<string, int>[] amounts = [
            new("UIIcon/Prop/shop_exp_1", won.exp),
            new("UIIcon/Prop/shop_coin_1", won.coins),
            new("UIIcon/Item/Scroll/item_8", won.stones),
            new("UIIcon/Item/Scroll/item_11", won.medals),
            new("UIIcon/Prop/shop_dia_1", won.diamonds),
            .. won.scrolls.CountBy(EquipManager.instance.GetEquipPartScrollSprPath),
        ];
        foreach (var (icon, amount) in amounts.Where(static pair => pair.Value > 0)) AddCell().Init(icon, amount);
        foreach (var (piece, count) in won.equipment.CountBy(EuqipIconInfo.Of)) AddCell().Init(piece, count);
        distanceAni = (rewardParent.Children.Count + 1) * CellGap;
        var counting = MusicManager.PlaySoundLoop("Sound/sound_count_expr");
        this.DelayCall(distanceAni, () => counting?.Stop());
    }

    private ShowRewardItem AddCell() {
        var cell = rewardLittleItem.Copy(rewardParent);
        cell.Active = true;
        CardIcons.PopIn(cell, rewardParent.Children.Count * CellGap, CellGrowTime);
        return cell.Get<ShowRewardItem>()!;
    }

    private void ShowSkillTypeList() {
        var owned = CardIcons.Owned();
        itemlist.Parent!.Active = owned.Count > 0;
        foreach (var (index, (kind, id)) in owned.Index()) {
            CardIcons.PopIn(CardIcons.Add(skillGo, itemlist, skillPropItem, kind, id), (distanceAni + index + 1) * CardIcons.Gap);
        }
    }

    public override void ScaleAnimOpen() {
        mainGO.LocalPosition = mainStartLocalPos - Vector3.UnitX * ScreenAdaptive.MyScreen.canvasLocalWidth;
        canvasGroup.Alpha = 0;
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.LocalPosition(mainGO, Axis.X, mainStartLocalPos.X, SlideTime).Ease(Ease.Linear))
            .Join(Tween.Alpha(canvasGroup, 1, animationSpeed))
            .Call(() => {
                ShowRecordAnimation();
                UIManager.Instance.CheckGamePause();
            });
    }

    private void ShowRecordAnimation() {
        foreach (var (index, row) in record.Index()) {
            float time = index * 0.1f + animationSpeed;
            Tween.Sequence(this).Unscaled().Wait(0.2f)
                .Append(Tween.LocalPosition(row.Node, startPosList[index], time).Ease(Ease.InSine))
                .Join(Tween.Alpha(row, 1, time).Ease(Ease.InSine));
        }
    }

    private void ShowMood() => whoList.Find(static who => who.Active)?.Get<Figure>()?.Animator?.Play(Hero.isDead ? "Tired" : "Cheer");

    /// <summary>The stamps come down after everything else.</summary>
    private void CheckNewShow() {
        Stamp(passed, delay: 0.3f);
        Stamp(newImage, delay: 1.2f);
    }

    private void Stamp(Group stamp, float delay) {
        if (!stamp.Node.Active) return;
        stamp.Node.LocalScale = new(3);
        Tween.Sequence(this).Unscaled().Wait(delay)
            .Call(static () => MusicManager.PlaySoundMustPlay("Sound/sound_btn_start"))
            .Wait(0.1f)
            .Append(Tween.Scale(stamp.Node, 1, 0.15f).Ease(Ease.OutBack))
            .Join(Tween.Alpha(stamp, 1, 0.15f))
            .Call(static () => SDKManager.ShakeDevice(ShakeDeviceMode.MultiShort));
    }

    protected override void OnFrame() => extendImage.LocalPosition = content.LocalPosition + new Vector3(2.5f, -content.Rect!.Size.Y, 0);

    public override void OnExit() {
        base.OnExit();
        OldExit();
    }

    /// <summary>Pays the run and leaves for the menu.</summary>
    private void OldExit() {
        Tweens.Kill(this);
        float delay = loot?.coins > 0 ? CoinTime : 0;
        this.DelayCall(delay, static () => UIManager.Instance.PushPanel(UIPanelType.INTERLUDE_PANEL));
        this.DelayCall(delay + CurtainTime, () => {
            Tweens.KillAll();
            (async ?? Scenes.LoadHeld("MainScene")).Allowed = true;
        });
        loot?.Pay(playAnim: true);
        loot = null;
    }
}
