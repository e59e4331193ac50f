namespace Lanternwood.Game;

/// <summary>The fairy's blessing: a skill for nothing, or an unknown prop for diamonds.</summary>
public sealed class FairyPanel : EventPanel {
    public const int Price = 10;
    private const float SkillScale = 0.75f, MysteryScale = 0.6f;

    [Authored] public Image imageSkill = null!;
    /// <summary>The gift's name and description.</summary>
    [Authored] public Text textSkill = null!, textReply = null!;
    [Authored] public Text textBtnAccept = null!;
    [Authored] public Node btnReturn = null!, diamond = null!;
    [Authored] public List<Node> infoButtons = [];

    /// <summary>The paid form.</summary>
    public bool isAd;
    public EventReward gift;
    public bool isUsedFirstFairy = true;
    /// <summary>The paid form costs nothing this time.</summary>
    public bool isMonthCardVip;

    public void Init(bool isAd) {
        this.isAd = isAd;
        GetSkill();
        GetShowUI();
    }

    public void GetSkill() {
        gift = Events.GetFirstItem(isAd ? Prop_Type.GAIN : EventTableInfo.AnyProp);
        if (isAd) gift = FirstTime.FirstADFairyEvent.UseFor(Prop_Item.屠龙剑) ?? gift;
    }

    public void GetShowUI() {
        bool hasCard = MonthCardVIPManager.instance.IsMonthCardVip();
        isUsedFirstFairy = hasCard || FirstTime.isUsedFirstFairy.IsUsed();
        isMonthCardVip = hasCard || !isUsedFirstFairy;
        ShowTexts("UI_仙女的祝福_标题", "UI_仙女的祝福_描述", "UI_仙女的祝福_选择描述");
        if (isAd) text3.Value = "";
        imageSkill.Picture = isAd ? Pictures.Load("UIIcon/Prop/icon_random") : gift.Card.Icon(gift.Id);
        imageSkill.Node.LocalScale = new(isAd ? MysteryScale : SkillScale);
        textSkill.Value = isAd ? "???" : gift.Card.Name(gift.Id);
        textReply.Value = isAd ? "UI_仙女的祝福_神秘礼物".ToText() : gift.Card.Description(gift.Id);
        textBtnAccept.Value = (isAd && !isUsedFirstFairy ? "UI_仙女的祝福_首次领取免费" : "UI_仙女的祝福_按钮接受广告").ToText();
        foreach (var button in infoButtons) button.Active = !isAd;
        btnReturn.Active = isAd;
        diamond.Active = isAd && !isMonthCardVip;
    }

    [Operation]
    public void OnAcceptButtonClick() {
        ClickSound();
        OnSkillButtonClicK();
    }

    /// <summary>Takes the gift; the paid form charges for it first.</summary>
    public void OnSkillButtonClicK() {
        if (!isAd || Pay()) GetPorp();
    }

    public void GetPorp() {
        Resolve();
        gift.GrantAndClose();
    }

    private bool Pay() {
        if (!isMonthCardVip) return GameManager.instance.noSDK || PayDiamonds(Price);
        if (!isUsedFirstFairy) FirstTime.isUsedFirstFairy.Use();
        return true;
    }

    [Operation] public void GetSkillPorpDes() => gift.Describe();
    [Operation] public void OnReturnClick() => Close();
}
