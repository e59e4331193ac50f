namespace Lanternwood.Game;

/// <summary>A meeting in the wood: somebody of clay, a title, what he says, and a hint above the offer.</summary>
public abstract class EventPanel : BasePanel {
    [Authored] public Text text1 = null!, text2 = null!, text3 = null!;
    [Authored] public Figure figure = null!;

    protected static EventManager Events => EventManager.instance!;
    /// <summary>The row of the open event.</summary>
    protected static EventTableInfo Row => Events.GetEventInfo()!;
    protected static CharacterPlayer Hero => GameManager.instance.player;

    public override void OnEnter() {
        base.OnEnter();
        Act("Greet");
    }

    protected void Act(string clip) => figure.Animator?.Play(clip);

    protected void ShowTexts(string title, string words, string hint) {
        text1.Value = title.ToText();
        text2.Value = words.ToText();
        text3.Value = hint.ToText();
    }

    /// <summary>A continued run will not open this event again.</summary>
    protected static void Resolve() => BattleDataManager.instance.OpenEvent.Value = 0;

    protected static void ClickSound() => ExTools.ButtonSound("Sound/sound_btn");

    /// <summary>Takes diamonds, or opens the shop above this panel if there are too few.</summary>
    protected static bool PayDiamonds(int price) {
        if (UserDataManager.instance.DiamondValue >= price) return price == 0 || UserDataManager.instance.AddDiamond(-price, playAnim: true);
        OpenShop();
        return false;
    }

    protected static void OpenShop() => UIManager.Instance.PushPanel(UIPanelType.SHOP_PANEL)?.Get<ShopPanel>()?.returnType = 2;
}
