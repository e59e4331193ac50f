namespace Lanternwood.Game;

/// <summary>The rascal's card game, for a good prop or a curse. It is decided before a card is touched.</summary>
public sealed class RascalPanel : EventPanel {
    private const float HalfTurn = 0.3f;

    [Authored] public Text textBtnGetProp = null!;
    [Authored] public Node choosePlay = null!, playRascal = null!, getPropGm = null!;
    /// <summary>A card's first child is its light.</summary>
    [Authored] public List<Button> cardBtn = [];

    /// <summary>None if the game is lost and the run bears every curse already.</summary>
    public EventReward? prop;
    /// <summary>The game is won.</summary>
    public bool isUpProp;
    public bool firstEvent;

    public override void OnEnter() {
        base.OnEnter();
        GetProp();
        GetShowUI();
    }

    public void GetProp() {
        var welcome = FirstTime.FirstRascalEvent.UseFor(Prop_Item.幸运星);
        firstEvent = welcome is not null;
        isUpProp = Row.EventRascalProp(Hero.playerRole) || firstEvent;
        var drawn = Row.RandomPorp(Hero.playerRole, isUpProp ? Prop_Type.GAIN : Prop_Type.CURSE, 1);
        prop = welcome ?? (drawn is [var first] ? EventReward.Of(first) : null);
        if (isUpProp) prop ??= EventReward.Fallback;
    }

    public void GetShowUI() {
        choosePlay.Active = true;
        playRascal.Active = false;
        getPropGm.Active = false;
        ShowTexts("UI_猜鬼牌_标题", "UI_猜鬼牌_描述", "UI_猜鬼牌_选择描述");
        foreach (var card in cardBtn) {
            card.Interactable = true;
            card.Node.Children[0].Active = false;
            ShowFace(card, "UIIcon/RascalPanel/event_game_1");
        }
    }

    private static void ShowFace(Button card, string picture) => card.Node.Find("Img_npc")!.Get<Image>()!.Picture = Pictures.Load(picture);

    [Operation]
    public void OnPlayClick() {
        ClickSound();
        choosePlay.Active = false;
        playRascal.Active = true;
        text3.Value = "UI_猜鬼牌_猜牌".ToText();
        Act("Greet");
    }

    [Operation]
    public void OnLgnoreClick() {
        Resolve();
        Close();
    }

    [Operation]
    public void OnCardClick(int id) {
        MusicManager.PlaySound("Sound/sound_event_card");
        foreach (var other in cardBtn) other.Interactable = false;
        var card = cardBtn[id];
        card.Node.LocalScale = Vector3.One;
        Tween.Sequence(card).Unscaled()
            .Append(Tween.Scale(card.Node, Axis.X, 0, HalfTurn))
            .Call(() => Reveal(card))
            .Append(Tween.Scale(card.Node, Axis.X, 1, HalfTurn))
            .Call(() => getPropGm.Active = true);
    }

    private void Reveal(Button card) {
        card.Node.Children[0].Active = true;
        ShowFace(card, isUpProp ? "UIIcon/RascalPanel/event_game_3" : "UIIcon/RascalPanel/event_game_4");
        getPropGm.Get<Image>()!.Picture = Pictures.Load(isUpProp ? "UIIcon/RascalPanel/g_btn_8" : "UIIcon/RascalPanel/g_btn_9");
        text2.Value = (isUpProp ? "UI_猜鬼牌_认输" : "UI_猜鬼牌_得意").ToText();
        text3.Value = (isUpProp ? "UI_猜鬼牌_胜利" : "UI_猜鬼牌_失败").ToText();
        textBtnGetProp.Value = (isUpProp ? "UI_猜鬼牌_按钮奖励" : "UI_猜鬼牌_按钮惩罚").ToText();
        Act(isUpProp ? "Sulk" : "Cheer");
    }

    [Operation]
    public void OnGetPropClick() {
        ClickSound();
        Resolve();
        if (prop is { } stake) stake.GrantAndClose();
        else Close();
    }
}
