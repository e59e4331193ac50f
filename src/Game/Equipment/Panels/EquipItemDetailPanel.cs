namespace Lanternwood.Game;

/// <summary>All about one piece. Owned pieces are upgraded, reforged and locked here.</summary>
public sealed class EquipItemDetailPanel : BasePanel {
    private const float RightButtonX = 160;

    [Authored] public Node upgradeGO = null!, redPointGO = null!, noMaxGO = null!, maxGO = null!, breakRedPointGO = null!;
    [Authored] public Text leftTxt = null!, rightTxt = null!;
    [Authored] public EquipItem equipItem = null!;
    [Authored] public Text quailty = null!, itemName = null!, story = null!, equipLv = null!, curLv = null!;
    [Authored] public Text curMaterialNum = null!, upgradeNeedCoin = null!;
    /// <summary>The stones that a reforge costs, on each of its buttons.</summary>
    [Authored] public List<Text> breakMaterialNum = [];
    [Authored] public Image itemIcon = null!, lockImg = null!, aura = null!;
    [Authored] public EntryList entryEffectList = null!;
    [Authored] public List<Button> resetEntryBtnList = [];
    /// <summary>Locked and unlocked; star earned and star open.</summary>
    [Authored] public List<Picture> lockSprList = [], breakSprList = [];
    [Authored] public List<Image> breakNumList = [];
    [Authored] public Button lockBtn = null!, breakBtn = null!, upgradeBtn = null!, leftBtn = null!, rightBtn = null!;
    /// <summary>Below the level cap, at it.</summary>
    [Authored] public List<Picture> upgradeLooks = [];
    public DetailMode type;
    /// <summary>Null once the piece is gone.</summary>
    public EquipData? data;
    public bool canUpgrade;
    private bool pressRepeated;
    /// <summary>By row: the bonus that the last reforge replaced.</summary>
    private readonly Dictionary<int, string> formerEntries = [];

    private static EquipManager Manager => EquipManager.instance;
    private static UserDataManager Profile => UserDataManager.instance;

    /// <summary>Opens the panel. Each action also closes it; a button without an action is hidden.</summary>
    public static void Show(DetailMode mode, EquipData piece, Action? left, Action right) {
        if (UIManager.Instance.Push<EquipItemDetailPanel>(UIPanelType.EQUIP_ITEM_DETAIL_PANEL) is not { } panel) return;
        panel.Init(mode, piece, left is null ? null : left + panel.Close, right + panel.Close);
    }

    public static void ShowWorn(EquipData piece) {
        Show(DetailMode.Worn, piece, TakeOff, Replace);

        void TakeOff() => RoleDetail.instance?.ShowPropertyChangeEffect(Manager.TakeDownEquip(piece));

        void Replace() {
            if (RoleDetail.instance?.equipPackage is not { } chooser) return;
            chooser.Node.Active = true;
            chooser.Init(ChooserMode.Replace, piece, piece.StaticInfo.parts);
        }
    }

    /// <summary>Shows a new or grown piece, and over it what was refunded for it.</summary>
    public static void ShowResult(EquipData piece, List<BoxUnit>? refund = null) {
        Show(DetailMode.Result, piece, left: null, right: static () => { });
        EquipFeedback.ShowRefund(refund ?? []);
    }

    protected override void OnCreated() {
        base.OnCreated();
        this.AddEventListener(ProfileEvents.Scrolls, _ => WithFreshPiece(CheckUpgradeRedPoint));
        this.AddEventListener(EquipManager.ChangeEvent, _ => WithFreshPiece(Refresh));
        this.AddEventListener(ProfileEvents.Items, _ => Refresh());
        // The small shop may sell the missing coins while this panel is open.
        this.AddEventListener(ProfileEvents.Coins, _ => Refresh());
        var hold = upgradeBtn.Get<RepeatButton>()!;
        hold.onClickDown.Add(() => pressRepeated = false);
        hold.onPress.Add(LongPress);
    }

    public void Init(DetailMode type, EquipData equipData, Action? leftFunc, Action? rightFunc) {
        this.type = type;
        data = equipData;
        formerEntries.Clear();
        Bind(leftBtn, leftFunc);
        Bind(rightBtn, rightFunc);
        bool isOwnedView = type is DetailMode.Worn or DetailMode.Unworn;
        upgradeGO.Active = isOwnedView;
        foreach (var button in resetEntryBtnList) button.Node.Active = isOwnedView;
        rightBtn.Node.LocalPosition = rightBtn.Node.LocalPosition with { X = leftFunc is null ? 0 : RightButtonX };
        var (left, right) = type switch {
            DetailMode.Worn => ("UI_宝石详情界面_按钮_脱下", "UI_宝石详情界面_按钮_替换"),
            DetailMode.MergePick => ("UI_宝石合成界面_详情弹窗_按钮_取消", "UI_宝石合成界面_详情弹窗_按钮_选择"),
            DetailMode.Result => (null, "UI_宝石合成界面_合成弹窗_按钮_确定"),
            DetailMode.Unworn => (null, "UI_水晶详情_按钮_装备"),
            _ => (null, null),
        };
        if (left is not null) leftTxt.Value = left.ToText();
        if (right is not null) rightTxt.Value = right.ToText();
        Refresh();
    }

    public void UpdateInfo() {
        if (data is null) return;
        var row = data.StaticInfo;
        equipItem.Init(data, EquipItemUse.Detail);
        for (int i = 0; i < breakNumList.Count; i++) {
            breakNumList[i].Picture = breakSprList[i < data.breakNum ? 0 : 1];
            breakNumList[i].Node.Active = data.breakNum > 0;
        }
        lockImg.Picture = lockSprList[data.isLock ? 0 : 1];
        breakBtn.Node.Active = row.quality == EquipInfo.Gold && data.breakNum < Manager.GetMaxBreakNum() && type != DetailMode.Result;
        quailty.Value = row.QualityName;
        quailty.Color = EquipLooks.QualityColor(row.quality);
        aura.Color = quailty.Color.WithAlpha(0.7f);
        itemName.Value = row.Name;
        story.Value = row.Description;
        equipLv.Value = EquipLooks.TierLine(data);
        curLv.Value = EquipLooks.LevelLine(data);
        foreach (var label in breakMaterialNum) ShowNeed(label, data.NextResetNeedStoneNum(), Profile.UserItemNum(ItemType.洗炼石));
        ShowUpgradePrice(UpgradePrice.Of(data));
        itemIcon.Picture = Manager.GetEquipPartSpr(row.parts);
    }

    public void UpdateEffect() {
        if (data is null) return;
        entryEffectList.Show(data, withNextLevel: canUpgrade);
        foreach (var (row, bonus) in formerEntries) entryEffectList.rows[row].ShowFormer("UI_宝石详情界面_洗炼前".ToText(bonus));
    }

    public void CheckUpgradeRedPoint() => redPointGO.Active = data is not null && UpgradePrice.IsAffordable(data);
    public void CheckBreakRedPoint() => breakRedPointGO.Active = data is not null && Manager.HasBreakMaterials(data);

    /// <summary>The release that ends a hold is no tap.</summary>
    [Operation]
    public void TapUpgrade() {
        if (!pressRepeated) Upgrade();
    }

    public void LongPress() {
        pressRepeated = true;
        if (upgradeBtn.Reacts) Upgrade();
    }

    public void Upgrade() {
        if (data is not { } piece) return;
        ExTools.ButtonAnimation(upgradeBtn.Node);
        if (UpgradePrice.Of(piece) is not { } price) Refuse("UI_宝石详情界面_飘分_满级提示");
        else if (!price.HasScrolls) Refuse("UI_宝石详情界面_飘分_强化材料不足");
        else if (!price.HasCoins) Refuse("UI_飘分提示_金币不足", MiniShopPage.Coins);
        else PayAndUpgrade(piece, price);
    }

    [Operation]
    public void ResetEntry(int effectNum) {
        if (data is not { } piece) return;
        if (!Manager.CanResetEntry(piece, effectNum)) {
            Log.Error($"entry {effectNum} of equipment {piece.Id} cannot be reforged");
            return;
        }
        int stones = piece.NextResetNeedStoneNum();
        if (Profile.UserItemNum(ItemType.洗炼石) < stones) {
            Refuse("UI_飘分_水晶详情_2", MiniShopPage.Stones);
            return;
        }
        TaskAndAchiveManager.AddRemodelingEquipCount();
        ExTools.ButtonSound("Sound/宝石强化");
        Profile.CostUserItem(ItemType.洗炼石, stones);
        formerEntries[effectNum + 1] = entryEffectList.rows[effectNum + 1].effectTxt.Value;
        Manager.ResetEntry(piece, effectNum);
        EquipFeedback.TipAbovePage("UI_飘分_水晶详情_1");
        ExTools.ButtonAnimation(entryEffectList.rows.ElementAtOrDefault(effectNum + 1)?.Node);
    }

    [Operation]
    public void Lock() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (data is not null) Manager.EquipLock(data, !data.isLock);
        Close();
    }

    [Operation]
    public void Break() {
        ExTools.ButtonSound("Sound/sound_btn");
        Close();
        if (data is not null) RoleDetail.instance?.OpenEquipBreak(data);
    }

    private void PayAndUpgrade(EquipData piece, UpgradePrice price) {
        var part = piece.StaticInfo.parts;
        TaskAndAchiveManager.AddUpgradeEquipCount();
        TaskAndAchiveManager.AddTotalUpgrade();
        Profile.AddUpgradeCount(part);
        EventTracker.TrackEvent("Upgrade", $"{part}|{Profile.UpgradeCount.Value[part]}");
        EquipFeedback.TipAbovePage("UI_宝石详情界面_飘分_强化成功");
        ExTools.ButtonSound("Sound/宝石强化");
        Profile.AddCoin(-price.Coins, playAnim: false);
        Manager.RemoveEquipScroll(part, price.Scrolls);
        Manager.EquipLevelUp(piece);
        ExTools.ButtonAnimation(equipItem.Node);
    }

    private void ShowUpgradePrice(UpgradePrice? next) {
        maxGO.Active = next is null;
        noMaxGO.Active = next is not null;
        upgradeBtn.Get<Image>()!.Picture = upgradeLooks[next is null ? 1 : 0];
        canUpgrade = next is { HasScrolls: true, HasCoins: true };
        if (next is not { } price) {
            curMaterialNum.Value = "UI_宝石详情界面_按钮_满级".ToText();
            curMaterialNum.Color = Color.White;
            upgradeNeedCoin.Color = Color.White;
            return;
        }
        ShowNeed(curMaterialNum, price.Scrolls, price.ScrollsHeld);
        upgradeNeedCoin.Value = "X" + price.ExactCoins.ToPlain();
        upgradeNeedCoin.Color = EquipLooks.PriceColor(price.ExactCoins <= Profile.CoinValue);
    }

    private void Refresh() {
        UpdateInfo();
        UpdateEffect();
        CheckUpgradeRedPoint();
        CheckBreakRedPoint();
    }

    private void WithFreshPiece(Action refresh) {
        data = data is null ? null : Manager.GetEquipDataByID(data.uuid);
        if (data is not null) refresh();
    }

    private static void Refuse(string textId, MiniShopPage? shop = null) {
        ExTools.ButtonSound("Sound/sound_btn_fail");
        EquipFeedback.TipAbovePage(textId);
        if (shop is { } page) AlertPanel_MiniShop.Open(page);
    }

    private static void ShowNeed(Text label, int need, int held) {
        label.Value = $"{need}/{held}";
        label.Color = EquipLooks.PriceColor(held >= need);
    }

    private static void Bind(Button button, Action? action) {
        button.Clicked.Clear();
        button.Node.Active = action is not null;
        if (action is null) return;
        button.Clicked.Add(static () => ExTools.ButtonSound("Sound/sound_btn"));
        button.Clicked.Add(action);
    }
}
