namespace Lanternwood.Game;

/// <summary>A fairy who gives, for an ad, one of several buffs or a heal.</summary>
public sealed class ADFairyPanel : EventPanel {
    public enum Page { Offer = 1, Choice, Heal }

    private const int NormalDraws = 4, EndlessDraws = 6;

    [Authored] public Node adGO = null!, showSkillGO = null!, replyHpGO = null!, returnBtn = null!;
    /// <summary>On the offer, some of the buffs.</summary>
    [Authored] public List<Image> offered = [];
    /// <summary>A slot's children are icon, name and strength.</summary>
    [Authored] public List<Node> skillGOList = [];
    [Authored] public Text replyHpTxt = null!;
    /// <summary>The words on the ad buttons.</summary>
    [Authored] public List<Text> tipList = [];

    /// <summary>The ad scene of the buffs.</summary>
    public string typeName = "";
    public List<Skill_Type> skill_TypesList = [];
    /// <summary>The strength of each buff.</summary>
    public List<object?> skillEffect = [];
    public int replyHpEffect;

    private static BattleDataManager Record => BattleDataManager.instance;
    private static LevelManager Level => LevelManager.instance;

    public static void Open(FairyOffer offer) => UIManager.Instance.Push<ADFairyPanel>(UIPanelType.ADFAIRY_PANEL)?.Init(offer);

    /// <summary>A continued run gives the blessing that it owes.</summary>
    public static void GoOn() {
        if (Record.OwesBlessing.Value) Open(FairyOffer.Buff);
    }

    protected override void OnCreated() {
        base.OnCreated();
        this.AddEventListener(AdManager.LoadStatusEvent, _ => ShowAdState());
    }

    public override void OnEnter() {
        base.OnEnter();
        ShowAdState();
    }

    private void ShowAdState() {
        foreach (var tip in tipList) tip.Value = (AdManager.instance.isAdsLoad ? "UI_仙女属性广告_标题1" : "接受祝福").ToText();
    }

    public void Init(FairyOffer type) {
        if (type != FairyOffer.Buff) {
            SwitchPanel(Page.Heal);
            ShowReplyHp();
            return;
        }
        SwitchPanel(Record.OwesBlessing.Value ? Page.Choice : Page.Offer);
        GetRandomSkill();
        ShowSkill();
        EventTracker.TrackEvent("EventFairy_AD_show");
    }

    public void SwitchPanel(Page page) {
        adGO.Active = page == Page.Offer;
        showSkillGO.Active = page == Page.Choice;
        replyHpGO.Active = page == Page.Heal;
        returnBtn.Active = page == Page.Heal;
        if (page == Page.Heal) ShowTexts("UI_仙女治疗_标题", "UI_仙女治疗_描述", "UI_仙女治疗_选择描述");
        else if (page == Page.Offer) ShowTexts("UI_仙女属性_标题", "UI_仙女属性_描述", "UI_仙女属性_选择描述");
        else ShowTexts("UI_仙女属性_标题", "UI_仙女属性_挑选", "UI_仙女属性_挑选描述");
    }

    public void GetRandomSkill() {
        typeName = Level.IsEndless ? "Endless Buff" : "Buff";
        skill_TypesList = SkillManager.instance.RandomSkill(Level.IsEndless ? EndlessDraws : NormalDraws,
            Hero.playerRole, isAllDifferentSKill: true, SkillTableInfo.HiddenJob);
        skill_TypesList.Remove(Skill_Type.TempREPLY_HP_Normal);
        if (Level.IsEndless) skill_TypesList.RemoveAll(static buff => (buff >= Skill_Type.TempATK_Endless_Jump) != (Level.endlessJumpLevel > 0));
    }

    public void ShowSkill() {
        skillEffect = skill_TypesList.ConvertAll(SkillManager.instance.GetTempSkillRangeValue);
        foreach (var (icon, buff) in offered.Zip(skill_TypesList)) icon.Picture = CardKind.Skill.Icon((int)buff);
        for (int i = 0; i < skillGOList.Count; i++) {
            var slot = skillGOList[i];
            slot.Active = i < skill_TypesList.Count;
            if (!slot.Active) continue;
            SkillManager.instance.ShowSkillTextImg(skill_TypesList[i], slot.Children[0].Get<Image>()!, slot.Children[1].Get<Text>()!);
            slot.Children[2].Get<Text>()!.Value = skillEffect[i] is float share ? $"+{(int)(share * 100)}%" : $"+{skillEffect[i]}";
        }
    }

    public void ShowReplyHp() {
        replyHpEffect = SkillManager.instance.GetTempSkillRangeValue(Skill_Type.TempREPLY_HP_Normal) as int? ?? 0;
        replyHpTxt.Value = $"<color=#92FCFD>{CardKind.Skill.Name((int)Skill_Type.TempREPLY_HP_Normal)}</color> +{replyHpEffect}";
    }

    [Operation]
    public void OnAcceptButtonClick() {
        EventTracker.TrackEvent("EventFairy_AD_click");
        ClickSound();
        int taken = UserDataManager.instance.CurAdFairyBuffCount.Value;
        AdManager.instance.ShowAd(typeName, OfferChoice, extraMessage: Level.IsEndless ? $"{taken}" : $"{Level.chapter}|{taken}");
    }

    private void OfferChoice() {
        EventTracker.TrackEvent("EventFairy_AD_play");
        SwitchPanel(Page.Choice);
        Act("Cheer");
        if (skill_TypesList.Count == 0) EventReward.Fallback.GrantAndClose();
        else Record.OwesBlessing.Value = true;
    }

    [Operation]
    public void SelectSkill(int idx) {
        ClickSound();
        SkillManager.instance.AddSkill(skill_TypesList[idx], isAdd: true, isSave: true, skillEffect[idx]);
        Record.OwesBlessing.Value = false;
        UserDataManager.instance.AddCurAdFairyBuffCount();
        Close();
    }

    [Operation]
    public void AdReplyHp() {
        ClickSound();
        AdManager.instance.ShowAd("Heal", Heal, extraMessage: $"{Level.chapter}");

        void Heal() {
            SkillManager.instance.AddSkill(Skill_Type.TempREPLY_HP_Normal, isAdd: true, isSave: true, replyHpEffect);
            Close();
        }
    }

    [Operation]
    public void OnReturnClick() {
        ClickSound();
        Close();
    }
}
