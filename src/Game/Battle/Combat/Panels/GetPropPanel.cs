namespace Lanternwood.Game;

/// <summary>Grants the props of a reward and shows them, one a page.</summary>
public sealed class GetPropPanel : BasePanel {
    private const float PopTime = 0.4f;

    [Authored] public Text text_Title = null!, text_PropName = null!, text_PropDes = null!;
    [Authored] public Image img_Prop = null!;
    /// <summary>The light behind the prop, and its colours for a gain and for a curse.</summary>
    [Authored] public Image rays = null!;
    [Authored] public Color gainColor, curseColor;

    /// <summary>Those still to be shown.</summary>
    public static List<Prop_Item> prop_ItemsList {
        get => BattleDataManager.instance.GrantedProps.Value;
        private set => BattleDataManager.instance.GrantedProps.Value = value;
    }

    /// <summary>Opens the panel in place of the one on top.</summary>
    public static void Grant(List<Prop_Item> props) =>
        UIManager.Instance.Push<GetPropPanel>(UIPanelType.GETPROP_PANEL, isPopCurrentPanel: true)?.GetPropItemList(props);

    /// <summary>What is still to come of a reward: its other props, then the skill of a lucky star. Also when a run goes on.</summary>
    public static bool GoOn() {
        if (prop_ItemsList is { Count: > 0 } props) Grant(props);
        else if (PropManager.instance.IsHaveEnoughProp(Prop_Item.幸运星)) ChooseSkillPanel.Deal(CardKind.Skill, DealReason.LuckyStar, replaceTop: true);
        else return false;
        return true;
    }

    public override void OnEnter() {
        base.OnEnter();
        text_Title.Value = "UI_获得道具界面_标题".ToText();
    }

    /// <summary>Shows the first prop. It is the player's from now on, whether the page is confirmed or not.</summary>
    public void GetPropItemList(List<Prop_Item> prop_Items) {
        if (prop_Items is not [var prop, .. var rest]) {
            UIManager.Instance.BackToLastPanel();
            return;
        }
        prop_ItemsList = rest;
        ShowPage(prop);
        PropManager.instance.AddProp(prop, isSave: true, isAdd: true);
        if (!PropManager.instance.IsHaveProp(prop)) text_PropDes.Value = "UI_获得道具界面_挡下".ToText(CardKind.Prop.Name((int)Prop_Item.蓝天仙子的祝福));
        Log.Message("得到道具" + prop);
    }

    private void ShowPage(Prop_Item prop) {
        text_PropName.Value = CardKind.Prop.Name((int)prop);
        text_PropDes.Value = CardKind.Prop.Description((int)prop);
        img_Prop.Picture = CardKind.Prop.Icon((int)prop);
        bool isCurse = PropInfo.Of(prop)?.property == Prop_Type.CURSE;
        rays.Color = isCurse ? curseColor : gainColor;
        MusicManager.PlaySoundA(isCurse ? "Sound/sound_fail" : "Sound/sound_ui_unlock");
        Tweens.Kill(img_Prop.Node);
        img_Prop.Node.LocalScale = Vector3.Zero;
        Tween.Scale(img_Prop.Node, 1, PopTime).Ease(Ease.OutBack).Unscaled();
    }

    protected override void OnFrame() {
        const float DegreesPerSecond = 14;
        rays.Node.Turn(0, 0, DegreesPerSecond * Time.RealDelta);
    }

    [Operation]
    public void OnConfirmClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (!GoOn()) UIManager.Instance.BackToLastPanel();
    }
}
