namespace Lanternwood.Game;

// Coins, diamonds, items, props and energy.
partial class UserDataManager {
    /// <summary>The name of the clock that the main menu makes.</summary>
    public const string EnergyClockName = "PlayerEnergy";
    private const int FlyingIcons = 10;

    public readonly UniPair<string, long> Coin = new("Coin", 0), Diamond = new("Diamond", 0);
    public readonly AutoSaveDict<ItemType, int> Items = new("ItemsNew", []);
    /// <summary>Props that start every run with the hero, in the order they were gained.</summary>
    public readonly UniPair<string, List<Prop_Item>> OwnProp = new("OwnProp", []);

    // Older saves: moved into Items at the start.
    private readonly UniPair<string, long> ReviveScroll = new("ReviveScroll", 0);
    private readonly UniPair<string, Dictionary<ItemType, int>> ItemsOld = new("Items", []);

    public long CoinValue { get => Coin.Value; set => Store(Coin, value); }
    public long DiamondValue { get => Diamond.Value; set => Store(Diamond, value); }

    private void LoadInventory() {
        Coin.Load();
        Diamond.Load();
        ReviveScroll.Load();
        Items.AutoLoad(isForceLoad: true);
        if (ItemsOld.Load()) {
            foreach (var (item, count) in ItemsOld.Value) Items.Value.TryAdd(item, count);
            Items.Save();
            ItemsOld.RemoveSave();
        }
        if (ReviveScroll.Value > 0) {
            AddUserItem(ItemType.复活卷轴, int.CreateSaturating(ReviveScroll.Value));
            Store(ReviveScroll, 0);
        }
        OwnProp.Load();
    }

    /// <summary>Takes coins when negative. False, without a word to the player, when there are too few.</summary>
    public bool AddCoin(long num, bool playAnim = false) {
        if (num < 0 && CoinValue + num < 0) return false;
        if (num > 0) {
            if (playAnim) FlyIn(ResourceType.Coin, "Sound/sound_count_coin");
            TaskAndAchiveManager.AddGainCoinCount(int.CreateSaturating(num));
            TaskAndAchiveManager.AddTotalGainCoin(int.CreateSaturating(num));
        }
        else {
            TaskAndAchiveManager.AddCostCoinCount(int.CreateSaturating(-num));
            TaskAndAchiveManager.AddTotalCostCoin(int.CreateSaturating(-num));
        }
        CoinValue += num;
        MainUI.instance?.ResetCoin();
        this.SendEvent(ProfileEvents.Coins, [CoinValue]);
        return true;
    }

    /// <summary>Takes diamonds when negative. False, with a toast, when there are too few.</summary>
    public bool AddDiamond(long num, bool playAnim = false) {
        if (DiamondValue + num < 0) {
            UIManager.Instance.ShowTip("UI_体力_钻石不足".ToText());
            MusicManager.PlaySound("Sound/sound_btn_fail");
            return false;
        }
        if (num > 0) {
            if (playAnim) FlyIn(ResourceType.Diamond, "Sound/sound_count_diamond");
            TaskAndAchiveManager.AddGainDiamondCount(int.CreateSaturating(num));
            TaskAndAchiveManager.AddTotalGainDiamond(int.CreateSaturating(num));
        }
        else {
            TaskAndAchiveManager.AddCostDiamondCount(int.CreateSaturating(-num));
            TaskAndAchiveManager.AddTotalCostDiamond(int.CreateSaturating(-num));
        }
        DiamondValue += num;
        MainUI.instance?.ResetDiamond();
        return true;
    }

    private static void FlyIn(ResourceType type, string sound) {
        MusicManager.PlaySound(sound);
        UIManager.Instance.ShowGetResoure(type, FlyingIcons);
    }

    public int UserItemNum(ItemType item) => Items.Value.GetValueOrDefault(item);

    public void AddUserItem(ItemType item, int num, bool playAnim = false) {
        Items.Value[item] = UserItemNum(item) + num;
        Items.Save();
        if (item is ItemType.武器强化劵 or ItemType.戒指强化劵 or ItemType.防具强化劵 or ItemType.鞋子强化劵 or ItemType.项链强化劵 or ItemType.裤子强化劵)
            this.SendEvent(ProfileEvents.Scrolls);
        if (item == ItemType.无尽门票) this.SendEvent(ProfileEvents.Ticket);
        if (playAnim) UIManager.Instance.ShowGetResoure((ResourceType)item, num);
        this.SendEvent(ProfileEvents.Items);
    }

    /// <summary>Never refuses: callers check <see cref="UserItemNum"/> first.</summary>
    public void CostUserItem(ItemType item, int num) {
        bool isKnown = Items.Value.ContainsKey(item);
        if (isKnown) Items.Value[item] -= num;
        if (!isKnown || UserItemNum(item) < 0) Log.Error($"消耗{item}失败，数量不足");
        Items.Save();
        this.SendEvent(ProfileEvents.Items);
    }

    public ItemInfoData GetItemInfo(ItemType type) {
        int material = MaterialId.Of(type);
        return new() { title = MaterialId.Name(material), desc = MaterialId.Description(material), icon = MaterialId.Icon(material) };
    }

    public void AddOwnProp(Prop_Item item) {
        switch (item.ExclusiveOwner()) {
            case PlayerRole.ALICE: TaskAndAchiveManager.AddOnlyAlice(); break;
            case PlayerRole.ALIBABA: TaskAndAchiveManager.AddOnlyAlibaba(); break;
            case PlayerRole.LittleRedRidingHood: TaskAndAchiveManager.AddOnlyLittleRed(); break;
            case PlayerRole.Elsa: TaskAndAchiveManager.AddOnlyElsa(); break;
            case PlayerRole.Bobby: TaskAndAchiveManager.AddOnlyBobby(); break;
        }
        if (!OwnProp.Value.Contains(item)) OwnProp.Value.Add(item);
        OwnProp.Save();
    }

    public bool HaveExclusiveProp(PlayerRole playerRole) => OwnProp.Value.Exists(prop => PropInfo.Of(prop)?.job == (int)playerRole);

    /// <summary>May take the energy above its maximum.</summary>
    public void AddEnergy(int num, bool playAnim = false) {
        if (EnergyManager.GetClock(EnergyClockName) is not { } clock) {
            Log.Error($"{num} energy cannot be added: the main menu has not made its clock yet");
            return;
        }
        clock.AddEnergy(num, forced: true);
        if (playAnim) UIManager.Instance.ShowGetResoure(ResourceType.Energy, num);
    }
}
