namespace Lanternwood.Game;

/// <summary>What the chapter's chest holds, to be taken single or doubled. The chest spills it; nothing is granted here.</summary>
public sealed class CustomsRewardPanel : EventPanel {
    private const float GoldSpread = 0.1f;

    /// <summary>The cells of the coins and of the piece.</summary>
    [Authored] public List<Node> itemList = [];
    [Authored] public Text txt_diamond = null!;
    /// <summary>Double for nothing, double for diamonds, single.</summary>
    [Authored] public Button btn_buyVip = null!, btn_Double = null!, btn_DirectGet = null!;
    [Authored] public Node title = null!, rewardBg = null!;
    [Authored] public float AnimationSpeed = 0.3f;

    public int coinNum, equipNum, diamondNum;
    /// <summary>The double is free.</summary>
    public bool isMonthCardVip;
    public bool isUsedFirstDouble;
    public List<Vector3> localPostionList = [];

    protected override void OnCreated() {
        base.OnCreated();
        localPostionList = [title.LocalPosition, rewardBg.LocalPosition];
        title.LocalPosition += Vector3.UnitY * ScreenAdaptive.MyScreen.canvasLocalHeight;
        rewardBg.LocalPosition -= Vector3.UnitX * ScreenAdaptive.MyScreen.canvasLocalWidth;
    }

    public override void OnEnter() {
        base.OnEnter();
        Show();
    }

    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        FadeIn();
        mainGO.LocalScale = Vector3.One;
        Tween.Sequence(Node).Unscaled()
            .Append(Tween.LocalPosition(title, localPostionList[0], AnimationSpeed))
            .Join(Tween.LocalPosition(rewardBg, localPostionList[1], AnimationSpeed))
            .Call(() => UIManager.Instance.CheckGamePause());
    }

    public void Show() {
        ShowTexts("UI_通关宝箱_标题", "UI_通关宝箱_描述", "UI_通关宝箱_选择描述");
        bool hasCard = MonthCardVIPManager.instance.IsMonthCardVip();
        isUsedFirstDouble = hasCard || FirstTime.isUsedFirstDouble.IsUsed();
        isMonthCardVip = hasCard || !isUsedFirstDouble;
        btn_DirectGet.Node.Active = !isMonthCardVip;
        btn_Double.Node.Active = !isMonthCardVip;
        btn_buyVip.Node.Active = isMonthCardVip;
        btn_buyVip.Text = (hasCard ? "UI_通关宝箱_按钮_双倍奖励" : "UI_通关宝箱_按钮_首次领取免费").ToText();
        DrawContent();
    }

    private void DrawContent() {
        var level = LevelManager.instance;
        int gold = ChapterManager.Row(level.chapter)?.gold.ElementAtOrDefault((int)level.curSchemaType) ?? 0;
        coinNum = (int)(gold * Rng.Game.Range(1 - GoldSpread, 1 + GoldSpread));
        itemList[0].Find("Text_Num")!.Get<Text>()!.Value = $"x{coinNum}";

        var piece = EquipManager.instance.RandomOneEquip(level.chapter);
        PassChapterBox.instance?.equipItemInfo = piece;
        equipNum = 1;
        diamondNum = StaticGroup<EquipInfo>.Infos.Values
            .FirstOrDefault(row => row.quality == piece.quality && (int)row.type == piece.type)?.value ?? 0;
        txt_diamond.Value = $"- {diamondNum}";
        itemList[1].Find("Item")!.Get<ShowRewardItem>()!.Init(EuqipIconInfo.Of(piece), equipNum);
    }

    [Operation]
    public void GetReward(int k) {
        coinNum *= k;
        equipNum *= k;
        PassChapterBox.instance?.OnOpenBox(equipNum, coinNum);
        Close();
    }

    [Operation]
    public void OnConcumeGetReward() {
        ClickSound();
        if (PayDiamonds(diamondNum)) GetReward(2);
    }

    [Operation]
    public void OnBuyMonthCardClick() {
        ClickSound();
        if (!isUsedFirstDouble) FirstTime.isUsedFirstDouble.Use();
        GetReward(2);
    }
}
