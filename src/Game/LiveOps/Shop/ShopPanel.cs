namespace Lanternwood.Game;

/// <summary>The shop, as a page of the menu and as a panel over a run: boxes, packs, diamonds, coins and stones.</summary>
public sealed partial class ShopPanel : BasePanel {
    private const int WithBoxesAndPacks = 2, ReturnToRevive = 1, UnlockLevel = 5;
    private const int FirstBraveBoxSeconds = 180, FirstMasterBoxSeconds = 360;
    private const float RefreshInterval = 0.5f, AwningOverhang = 46;
    private const string BoxesOpenedKey = "OpenBoxPiece";

    /// <summary>The first one that lives.</summary>
    public static ShopPanel? instance { get => field.OrNone(); private set; }

    /// <summary>Only with 2 it has boxes and packs.</summary>
    [Authored] public int type = 1;
    [Authored] public ScrollView list = null!;
    /// <summary>The sections of the list.</summary>
    [Authored] public Node BoxPiece = null!, GiftGO = null!, diamondSection = null!;
    /// <summary>By <see cref="BoxType"/>.</summary>
    [Authored] public List<ShopBox> boxes = [];
    /// <summary>What the player has, where the menu's bar does not show it.</summary>
    [Authored] public Text? txtDiamond, txtCoin;

    /// <summary>1 opens the revive panel again when the shop closes, 2 nothing.</summary>
    public int returnType = ReturnToRevive;
    /// <summary>The boxes are shown.</summary>
    public bool boxOpen;
    /// <summary>The player has just come in: the next refresh reports the ads on offer.</summary>
    public bool isEnterShop;
    private float lastTime;

    private static UserDataManager Profile => UserDataManager.instance;
    /// <summary>What has to do with equipment waits until the player has met some.</summary>
    private static bool IsLocked => Profile.GetEquipCount.Value <= 0 && Profile.AccountInfo.Value.accountLv < UnlockLevel;

    public bool HasFreeBox => boxOpen && boxes.Exists(static box => box.state == BoxState.免费领取);

    protected override void OnCreated() {
        base.OnCreated();
        instance ??= this;
        this.AddEventListener("RecoverBuy", _ => RefreshGiftStateList());
        this.AddEventListener("EquipItemChange", _ => CheckUnlock());
        this.AddEventListener(ProfileEvents.AccountLevel, _ => RefrshAll());
        this.AddEventListener(PackStore.RefreshEvent, _ => RefreshInPlace());
        this.AddEventListener(AdManager.LoadStatusEvent, _ => ResetEneryInfo());
    }

    protected override void OnEnabled() => RefrshAll();

    // As a panel it is opened by those who are short of diamonds or coins. Both are in sight then.
    public override void OnEnter() {
        base.OnEnter();
        this.DelayCall(0, () => list.ScrollTo(diamondSection, AwningOverhang));
    }

    protected override void OnFrame() {
        // Real time: over a run it pauses the game.
        if (Time.Real - lastTime > RefreshInterval) ResetEneryInfo();
    }

    public void RefrshAll() {
        CheckBoxOpen();
        ResetEneryInfo();
        RefreshGiftStateList();
    }

    /// <summary>The first payment adds hero packs above the diamonds, which must not slide from under the pointer.</summary>
    private void RefreshInPlace() {
        float before = DiamondsY();
        RefrshAll();
        Layout.Run();
        bool isInView = IsOnTop || MainUI.instance?.currentPageId == MenuPage.Shop;
        if (isInView && before > list.Node.Rect!.Min.Y) list.Content!.LocalPosition += new Vector3(0, before - DiamondsY(), 0);

        float DiamondsY() => list.Content!.LocalPosition.Y + diamondSection.LocalPosition.Y;
    }

    private void CheckUnlock() {
        if (!boxOpen) RefrshAll();
    }

    public void ResetEneryInfo() {
        lastTime = Time.Real;
        foreach (var box in boxes) box.ShowEnergyClock(reportsOffer: isEnterShop);
        isEnterShop = false;
        txtDiamond?.Value = $"{Profile.DiamondValue}";
        txtCoin?.Value = $"{Profile.CoinValue}";
    }

    public void CheckBoxOpen() {
        boxOpen = type == WithBoxesAndPacks && !IsLocked;
        BoxPiece.Active = boxOpen;
        if (!boxOpen) return;
        RefreshBoxPiece();
        if (DataCoder.LoadValue<bool>(BoxesOpenedKey)) return;
        boxes[(int)BoxType.勇者宝箱].ChargeIn(FirstBraveBoxSeconds);
        boxes[(int)BoxType.大师宝箱].ChargeIn(FirstMasterBoxSeconds);
        DataCoder.SaveValue(BoxesOpenedKey, true);
    }

    public void RefreshBoxPiece() {
        foreach (var box in boxes) box.ShowDescription();
    }

    public static void ShopBuyCoin(Node offer) => ShowOffer(offer, ShopGoods.Coins);
    public static void ShopBuyStone(Node offer) => ShowOffer(offer, ShopGoods.Stones);

    /// <summary>What the offer's labels say is what is sold.</summary>
    private static void ShowOffer(Node offer, ShopGoods goods) {
        if (UIManager.Instance.mPanelStack.TryPeek(out var top) && top is BuyItemPanel) return;
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.Push<BuyItemPanel>(UIPanelType.BUYITEM_PANEL)?.ShowPanel(NumberIn("对齐"), NumberIn("Txt_Num"), goods);

        int NumberIn(string child) => offer.Find(child)!.GetBelow<Text>()!.Value.ParseTo<int>();
    }

    [Operation]
    public void ClosePanel() {
        if (!IsOnTop) return;
        Close();
        ExTools.QuickButtonAni();
        if (returnType == ReturnToRevive) UIManager.Instance.PushPanel(UIPanelType.RESURGENCE_PANEL);
    }
}
