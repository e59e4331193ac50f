using System.Globalization;

namespace Lanternwood.Game;

/// <summary>Deals skills or props. The card that is tapped is granted, and the next deal follows while picks are owed.</summary>
public sealed class ChooseSkillPanel : BasePanel {
    private const int PropCards = 3;
    private const float CardGap = 0.3f, EndlessCardGap = 0.1f;
    private const float Spacing = 55, FourCardSpacing = 20, FourCardScale = 0.9f;
    /// <summary>Without the strip of owned things everything stands so much lower.</summary>
    private const float DropWithoutStrip = 100;
    private const int FirstReportedEndlessRoom = 200;

    /// <summary>Title, hint, and the label of the re-roll.</summary>
    [Authored] public Text text1 = null!, text2 = null!, textAngin = null!;
    /// <summary>Its children are the card slots.</summary>
    [Authored] public HorizontalLayout skillBtnParent = null!;
    [Authored] public Node BtnLookAd = null!, chooseGo = null!;
    [Authored] public Image playerImage = null!;
    [Authored] public OwnedStrip endlessGo = null!;

    public CardKind type = CardKind.Skill;
    public CardSource panelType = CardSource.SkillOffer;
    public DealReason cardType = DealReason.LevelUp;
    /// <summary>The ids on the cards, and the cards.</summary>
    public List<int> skill_Prop_List = [];
    public List<ChooseSKillItem> chooseSKillItemsList = [];
    /// <summary>Props still to be chosen.</summary>
    public int propNum {
        get => Record.OwedProps.Value;
        private set => Record.OwedProps.Value = value;
    }
    /// <summary>The deal repeats a card, so it may be re-rolled.</summary>
    public bool isAgainTakeSkill;

    private Vector2 cardsHome, rerollHome;

    private static BattleDataManager Record => BattleDataManager.instance;
    private static CharacterPlayer Hero => GameManager.instance.player;
    private static LevelManager Level => LevelManager.instance;

    /// <summary>Opens the panel and deals.</summary>
    public static ChooseSkillPanel? Deal(CardKind kind, DealReason reason = DealReason.LevelUp,
        bool replaceTop = false, int propNum = 0, bool isReroll = false) {
        if (replaceTop) UIManager.Instance.PopCurrentPanel();
        if (UIManager.Instance.Push<ChooseSkillPanel>(UIPanelType.CHOOSESKILL_PANEL) is not { } panel) return null;
        panel.propNum = propNum;
        panel.GetSkill(kind, isReroll, CardSource.SkillOffer);
        panel.GetText(reason);
        return panel;
    }

    /// <summary>A continued run deals the props that it owes.</summary>
    public static void GoOnWithProps() {
        if (Record.OwedProps.Value > 0) Deal(CardKind.Prop, propNum: Record.OwedProps.Value);
    }

    protected override void OnCreated() {
        base.OnCreated();
        cardsHome = chooseGo.Rect!.AnchoredPosition;
        rerollHome = BtnLookAd.Rect!.AnchoredPosition;
    }

    public override void OnEnter() {
        base.OnEnter();
        var drop = new Vector2(0, Level.IsEndless ? 0 : DropWithoutStrip);
        chooseGo.Rect!.AnchoredPosition = cardsHome - drop;
        BtnLookAd.Rect!.AnchoredPosition = rerollHome - drop;
    }

    public override void OnExit() {
        base.OnExit();
        Tweens.Kill(this);
        foreach (var card in chooseSKillItemsList) Tweens.Kill(card);
    }

    /// <param name="isAgainSkill">A re-roll: all cards differ.</param>
    public void GetSkill(CardKind type, bool isAgainSkill, CardSource panelType) {
        this.type = type;
        this.panelType = panelType;
        ShowOwned();
        BtnLookAd.Active = false;
        var skills = SkillManager.instance;
        skill_Prop_List = type == CardKind.Prop
            ? PropManager.instance.RandomPorp(PropCards, isAgainSkill).ConvertAll(static prop => (int)prop)
            : skills.RandomSkill(skills.randomSkillNum, Hero.playerRole, isAgainSkill).ConvertAll(static skill => (int)skill);
        isAgainTakeSkill = IsAgainTake(skill_Prop_List);
        if (isAgainTakeSkill) EventTracker.TrackEvent("RenewSkills_AD_show", "");
        float gap = Level.IsEndless ? EndlessCardGap : CardGap;
        LayCards(gap);
        Tween.Timer(this, gap + gap * (chooseSKillItemsList.Count + 1)).Unscaled().OnComplete(Unlock);
    }

    public bool IsAgainTake(List<int> ids) => ids.Distinct().Count() < ids.Count;

    private void ShowOwned() {
        if (!Level.IsEndless) endlessGo.Node.Active = false;
        else if (type == CardKind.Skill) endlessGo.Show(type, SkillManager.instance.showSkill_List.ConvertAll(static skill => (int)skill));
        else endlessGo.Show(type, [.. PropManager.instance.propList.Keys.Select(static prop => (int)prop)]);
    }

    private void LayCards(float gap) {
        bool areFour = skill_Prop_List.Count == 4;
        skillBtnParent.Spacing = areFour ? FourCardSpacing : Spacing;
        chooseSKillItemsList.Clear();
        var slots = skillBtnParent.Node.Children;
        for (int i = 0; i < slots.Count; i++) {
            slots[i].Active = i < skill_Prop_List.Count;
            if (!slots[i].Active) continue;
            slots[i].LocalScale = new(areFour ? FourCardScale : 1);
            var card = slots[i].Get<ChooseSKillItem>()!;
            card.btnSkill.Interactable = false;
            card.ShowAnim(gap + gap * i, skill_Prop_List[i], i, chooseGo, type);
            chooseSKillItemsList.Add(card);
        }
    }

    private void Unlock() {
        if (skill_Prop_List.Count == 0) {
            Log.Error($"there is no {type} left to deal");
            CountPick();
            GoOn();
            return;
        }
        foreach (var card in chooseSKillItemsList) card.btnSkill.Interactable = true;
        BtnLookAd.Active = isAgainTakeSkill;
    }

    public void GetText(DealReason reason) {
        cardType = reason;
        playerImage.Picture = Pictures.Load($"UIIcon/RoleInfo/hero_Portrait_{(int)Hero.playerRole}");
        textAngin.Value = "UI_技能选择界面_重抽".ToText();
        if (type == CardKind.Prop) {
            text1.Value = "UI_无尽关卡_道具_标题".ToText();
            text2.Value = "UI_无尽关卡_道具_说明".ToText();
            return;
        }
        int level = Hero.lastLevel + 1;
        text1.Value = string.Format(CultureInfo.InvariantCulture, $"UI_技能选择界面_{(int)reason}".ToText(), Hero.maxEpLevel < level ? "Max" : level);
        text2.Value = "UI_技能选择界面_3".ToText();
    }

    [Operation]
    public void OnSkillButtonClicK(int buttonID) {
        ExTools.ButtonSound("Sound/sound_btn");
        int id = skill_Prop_List[buttonID];
        CountPick();
        if (type == CardKind.Prop) PropManager.instance.AddProp((Prop_Item)id, isSave: true, isAdd: true);
        else SkillManager.instance.AddSkill((Skill_Type)id, isAdd: true, isSave: true);
        Report(id);
        GoOn();
    }

    private void CountPick() {
        if (type == CardKind.Prop) propNum--;
        else if (cardType == DealReason.LevelUp) {
            Hero.lastLevel++;
            Record.LastLevel.Value = Hero.lastLevel;
        }
        else if (cardType == DealReason.RunStart) Record.OwesFirstSkill.Value = false;
        else if (cardType == DealReason.LuckyStar) PropManager.instance.ConsumeProp(Prop_Item.幸运星, 1, remove: false);
    }

    private void Report(int id) {
        if (Level.IsEndless && Level.endlessJumpLevel == 0 && Level.Level >= FirstReportedEndlessRoom) {
            EventTracker.TrackEvent("EndlessChoose", $"{Level.Level}|{(type == CardKind.Skill ? 1 : 2)}|{id}");
        }
        else if (!Level.IsEndless && type == CardKind.Skill) EventTracker.TrackEvent("ChooseSkill", $"{id}");
    }

    /// <summary>Deals the next pick that is owed, or closes.</summary>
    private void GoOn() {
        bool isOwed = type == CardKind.Prop ? propNum > 0 : Hero.lastLevel < Hero.currentLevel;
        if (isOwed) {
            Deal(type, replaceTop: true, propNum: propNum);
            return;
        }
        UIManager.Instance.BackToLastPanel();
        // A jump ahead also brings the experience of the rooms that it skips.
        if (type == CardKind.Prop && Level.endlessJumpLevel > 0)
            Hero.PlayerEpUp(Level.endlessJumpLevel * (ChapterManager.Row(Level.chapter)?.exp ?? 0), addCoin: 0);
    }

    [Operation]
    public void OnLookAdClick() {
        EventTracker.TrackEvent("RenewSkills_AD_click", "");
        AdManager.instance.ShowAd("Renew Skills", Reroll, null, "");
    }

    private void Reroll() {
        // The ad's answer comes later; a card may have been picked by then.
        if (!this.Alive() || !isAgainTakeSkill || !IsOnTop) return;
        EventTracker.TrackEvent("RenewSkills_AD_play", "");
        Deal(type, cardType, replaceTop: true, propNum, isReroll: true);
    }

    public void GetSkillPorpDes(int id, CardKind type) => type.Describe(id);
}
