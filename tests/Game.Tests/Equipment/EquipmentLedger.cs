using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>
/// Runs random operations through the hero and equipment screens and keeps its own books, from the tables alone, of what the player must hold.
/// </summary>
internal sealed class EquipmentLedger(int seed) {
    private readonly Random random = new(seed);
    private readonly int[] scrolls = new int[6];
    private long coins, diamonds;
    private int stones, medals;
    /// <summary>"row level break-throughs" of each piece.</summary>
    private List<string> pieces = [];

    /// <summary>The books have just agreed.</summary>
    public event Action? Checked;
    /// <summary>How often each operation succeeded.</summary>
    public Dictionary<string, int> Done { get; } = [];

    private static EquipManager Manager => EquipManager.instance;
    private static UserDataManager Profile => UserDataManager.instance;
    private static List<EquipData> Owned => [.. MultiDynamicGroup<EquipData>.Instance.Infos.Values];
    private static IEnumerable<int> ScrollsHeld => Enum.GetValues<EquipPart>().Select(Manager.ReturnEquipScroll);

    /// <summary>All that must survive a restart.</summary>
    public static string State() =>
        $"{Profile.CoinValue} {Profile.DiamondValue} {Profile.UserItemNum(ItemType.洗炼石)} {string.Join(',', ScrollsHeld)} "
        + $"{string.Join(',', Manager.equipPartItems.Value)} {string.Concat(Owned.Select(Records.ToText))} "
        + $"{Profile.UserItemNum(ItemType.勋章)} {string.Join(',', RoleAttributeUpManager.instance.RoleUpAttributeLv.Value)} "
        + $"{Profile.TalentCurLevel.Value.curLevel} {string.Join(',', Profile.GetAllUnlockRole())} {Profile.OpenBoxByAD.Value[BoxType.免费宝箱]}";

    /// <summary>Goes to the hero screen and opens the books with what the player holds now.</summary>
    public void Open(Screen screen) {
        screen.OpenHeroScreen();
        (coins, diamonds, stones) = (Profile.CoinValue, Profile.DiamondValue, Profile.UserItemNum(ItemType.洗炼石));
        medals = Profile.UserItemNum(ItemType.勋章);
        ScrollsHeld.ToArray().CopyTo(scrolls, 0);
        pieces = Owned.ConvertAll(static piece => Line(piece));
    }

    /// <summary>One operation. The books must agree at once, and still after its show, which is sometimes left early.</summary>
    public void Step() {
        Func<bool>[] operations = [
            Earn, Find, Find, Wear, Lock, Upgrade, Upgrade, Reforge, Merge, QuickMerge, Dismantle, Break, Promote, OpenBox, Grow, BuyHero,
        ];
        var operation = operations[random.Next(operations.Length)];
        if (operation()) Done[operation.Method.Name] = Done.GetValueOrDefault(operation.Method.Name) + 1;
        Check();
        if (random.Next(2) == 0) UIManager.Instance.PopAllPanel();
        Loop.Frame(2);
        UIManager.Instance.PopAllPanel();
        foreach (var page in Node.AllInScene<EquipListPage>()) page.Close();
        Check();
    }

    private void Check() {
        Assert.Equal((coins, diamonds, stones), (Profile.CoinValue, Profile.DiamondValue, Profile.UserItemNum(ItemType.洗炼石)));
        Assert.Equal(scrolls, ScrollsHeld);
        Assert.Equal(medals, Profile.UserItemNum(ItemType.勋章));
        Assert.Equal(pieces.Order(), Owned.Select(static piece => Line(piece)).Order());
        Assert.Equal(Manager.equipPartItems.Value.Where(static uuid => uuid != 0).Order(), Owned.Where(static p => p.isEquip).Select(static p => p.uuid));
        Checked?.Invoke();
    }

    private static string Line(EquipData piece, int idStep = 0, int levels = 0, int breaks = 0) => $"{piece.Id + idStep} {piece.lv + levels} {piece.breakNum + breaks}";
    private EquipData? Any(Predicate<EquipData> fits) => Owned.FindAll(fits) is [_, ..] found ? found[random.Next(found.Count)] : null;

    private void Change(EquipData piece, int idStep = 0, int levels = 0, int breaks = 0) {
        pieces.Remove(Line(piece));
        pieces.Add(Line(piece, idStep, levels, breaks));
    }

    private void Consume(IEnumerable<EquipData> consumed) {
        foreach (var piece in consumed) {
            pieces.Remove(Line(piece));
            var paid = Enumerable.Range(2, piece.lv - 1).Select(static level => StaticGroup<EquipUpgradeInfo>.Infos[level]).ToList();
            scrolls[(int)piece.StaticInfo.parts - 1] += (int)(paid.Sum(static row => row.items) * 0.9);
            coins += (int)(paid.Sum(static row => row.golds) * 0.8);
        }
    }

    private static EquipItemDetailPanel Details(EquipData piece) {
        EquipItemDetailPanel.Show(DetailMode.Unworn, piece, left: null, right: static () => { });
        return (EquipItemDetailPanel)Screen.Top!;
    }

    private bool Earn() {
        Gear.GiveMaterials(scrolls: 1, stones: 1, coins: 3000);
        Profile.AddDiamond(150);
        Profile.AddUserItem(ItemType.勋章, 1);
        medals++;
        for (int i = 0; i < scrolls.Length; i++) scrolls[i]++;
        (coins, diamonds, stones) = (coins + 3000, diamonds + 150, stones + 1);
        return true;
    }

    private bool Find() {
        int code = ((int[])[1, 11, 21, 33, 43, 43, 125, 145])[random.Next(8)];
        for (int i = Owned.Count < 40 ? random.Next(1, 4) : 0; i > 0; i--) pieces.Add(Line(Gear.Give(code)));
        return true;
    }

    private bool OpenBox() {
        if (Owned.Count >= 40) return false;
        var units = Manager.GetBox(1, isAd: true);
        foreach (var unit in units) {
            if (unit.type == BoxUnitType.Equip) pieces.AddRange(Enumerable.Repeat($"{unit.id} 1 0", unit.num));
            else if (unit.type == BoxUnitType.Coin) coins += unit.num;
            else if (unit.type == BoxUnitType.Diamond) diamonds += unit.num;
            else scrolls[unit.id <= 4 ? unit.id - 1 : unit.id - 5] += unit.num;
        }
        BoxOpenPanel.Open(units, BoxType.免费宝箱);
        // What a caller books after opening the box belongs to the same operation.
        Profile.AddOpenBoxByADCount(BoxType.免费宝箱);
        return true;
    }

    private bool Grow() {
        var growth = RoleAttributeUpManager.instance;
        int level = growth.GetRoleGropUpLv(RoleDetail.instance!.playerRole);
        int cost = StaticGroup<RoleLvUpInfo>.Infos[level + 1].items;
        bool succeeds = medals >= cost;
        if (succeeds) medals -= cost;
        RoleDetail.instance.OnRoleAttributeAddClick();
        Assert.Equal(succeeds ? level + 1 : level, growth.GetRoleGropUpLv(RoleDetail.instance.playerRole));
        return succeeds;
    }

    private bool BuyHero() {
        if (Profile.GetDontLockRole() is not [var hero, ..]) return false;
        int cost = RoleDataInfo.Of(hero)!.cost1[1];
        bool succeeds = diamonds >= cost;
        if (succeeds) diamonds -= cost;
        Profile.CommonBuyRole(hero, null);
        ((AlertPanel)Screen.Top!).confirmButton.Click();
        Assert.Equal(succeeds, Profile.HaveRole(hero));
        return succeeds;
    }

    private bool Wear() {
        if (Any(static _ => true) is not { } piece) return false;
        _ = piece.isEquip ? Manager.TakeDownEquip(piece) : Manager.Equip(piece, isSave: true);
        return true;
    }

    private bool Lock() {
        if (Any(piece => piece.isLock || random.Next(20) == 0) is not { } piece) return false;
        Details(piece).Lock();
        return true;
    }

    private bool Upgrade() {
        if (Any(static _ => true) is not { } piece) return false;
        var row = StaticGroup<EquipUpgradeInfo>.Infos[piece.lv + 1];
        int slot = (int)piece.StaticInfo.parts - 1;
        long cost = (long)((piece.StaticInfo.lv * 0.1 / 10 + 1) * row.golds);
        bool succeeds = piece.lv < 5 + 5 * piece.StaticInfo.quality + 10 * piece.breakNum && scrolls[slot] >= row.items && coins >= cost;
        if (succeeds) {
            scrolls[slot] -= row.items;
            coins -= cost;
            Change(piece, levels: 1);
        }
        Details(piece).Upgrade();
        return succeeds;
    }

    private bool Reforge() {
        if (Any(static piece => piece.effect.Count > 0) is not { } piece) return false;
        int cost = piece.resetNum switch { < 3 => 1, < 9 => 2, < 18 => 3, < 30 => 4, _ => 5 };
        bool succeeds = stones >= cost;
        if (succeeds) stones -= cost;
        Details(piece).ResetEntry(random.Next(piece.effect.Count));
        return succeeds;
    }

    private bool Merge() {
        RoleDetail.instance!.OpenEquipCompound();
        var page = Node.FirstInScene<EquipCompound>()!;
        if (page.equipPackageItems.Find(static cell => cell.redPoint.Active) is not { } first) return false;
        page.SelectItem(first.idx);
        page.GetQuickSelectEquip();
        Change(first.Piece, idStep: 10);
        Consume(page.selectEquipDatas[1..]!);
        page.Compound();
        (Screen.Top as AlertPanel)?.confirmButton.Click();
        return true;
    }

    private bool QuickMerge() {
        RoleDetail.instance!.OpenEquipCompound();
        Node.FirstInScene<EquipCompound>()!.OnGetQuickCompoundClick();
        if (Node.FirstInScene<QuickCompound>() is not { } overlay) return false;
        foreach (var row in overlay.quickCompoundItems) {
            row.toggle.On = random.Next(3) > 0;
            if (!row.toggle.On) continue;
            Change(row.Compound()[0], idStep: 10);
            Consume(row.Compound()[1..]);
        }
        overlay.OnConfirmClick();
        (Screen.Top as AlertPanel)?.confirmButton.Click();
        // It merges in the middle of a frame, and must be checked before that frame is saved.
        Tween.Timer(null, 0.5f).Unscaled().OnComplete(Check);
        Loop.Frame(1);
        return true;
    }

    private bool Dismantle() {
        RoleDetail.instance!.OpenEquipResolve();
        var page = EquipResolve.instance!;
        if (page.equipPackageItems.Count < 10) return false;
        page.SelectItem(random.Next(page.equipPackageItems.Count));
        var piece = page.selectResolveItems[0].Piece;
        Consume([piece]);
        page.Solve();
        // A piece that he may want to keep is asked about.
        (Screen.Top as AlertPanel)?.confirmButton.Click();
        // The recovery is drawn: it is booked if it lies in its range.
        var recovery = StaticGroup<RecoveryInfo>.Infos[piece.StaticInfo.quality];
        int slot = (int)piece.StaticInfo.parts - 1;
        coins = Math.Clamp(Profile.CoinValue, coins + recovery.golds[0], coins + recovery.golds[1]);
        scrolls[slot] = Math.Clamp(ScrollsHeld.ElementAt(slot), scrolls[slot] + recovery.items[0], scrolls[slot] + recovery.items[1]);
        return true;
    }

    private bool Break() {
        if (Any(static piece => piece.StaticInfo.quality == 5 && piece.breakNum < 7) is not { } piece) return false;
        var price = StaticGroup<EquipmentBreakInfo>.Infos[piece.breakNum + 1];
        var panel = UIManager.Instance.Push<EquipBreak>(UIPanelType.EQUIP_BREAK_PANEL)!;
        panel.Init(piece);
        var feed = panel.equipPackageItems.Take(price.items).ToList();
        foreach (var cell in feed) panel.SelectItem(cell.idx);
        bool succeeds = feed.Count == price.items && coins >= price.golds;
        if (succeeds) {
            coins -= price.golds;
            Change(piece, breaks: 1);
            Consume(feed.Select(static cell => cell.Piece));
        }
        panel.Break();
        if (succeeds) (Screen.Top as AlertPanel)?.confirmButton.Click();
        return succeeds;
    }

    private bool Promote() {
        var panel = UIManager.Instance.Push<LevelClassPanel>(UIPanelType.LevelClassPanel)!;
        panel.Init();
        if (panel.equipPackageItems.Count == 0) return false;
        panel.SelectItem(random.Next(panel.equipPackageItems.Count));
        int cost = PromotionPrice.Parse(GameManager.instance.GetLevelUpEquipPrice()).Promotion * (panel.selectEquip!.breakNum + 1);
        bool succeeds = diamonds >= cost;
        if (succeeds) {
            diamonds -= cost;
            Change(panel.selectEquip, idStep: 100);
        }
        panel.btn_buy.Click();
        ((AlertPanel)Screen.Top!).confirmButton.Click();
        return succeeds;
    }
}
