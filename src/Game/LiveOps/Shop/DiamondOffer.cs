namespace Lanternwood.Game;

/// <summary>One of the six heaps of diamonds. The first purchase of each counts twice.</summary>
public sealed class DiamondOffer : Component {
    public const string EntryPrefix = "Diamond-";

    /// <summary>1 to 6.</summary>
    [Authored] public int number;
    [Authored] public Button buyBtn = null!;
    /// <summary>The plain count; and the badge that takes its place, with the count struck out beside the doubled one.</summary>
    [Authored] public Text gemsCount = null!, singleCount = null!, doubleCount = null!;
    [Authored] public Node img_diamondT = null!, diaMondLight = null!;
    [Authored] public Image tag = null!;
    /// <summary>Text id of what the tag says after the first purchase; without one the tag goes.</summary>
    [Authored] public string lastingTag = "";

    private PackInfo? Entry => PackInfo.Of(EntryPrefix + number);

    /// <summary>The diamonds that the offer gives now; from then on it counts as bought.</summary>
    public static int Take(PackInfo entry) {
        int count = CountOf(entry);
        DataCoder.SaveValue(BoughtKey(entry), true);
        return count;
    }

    private static string BoughtKey(PackInfo entry) => "HaveBuy_" + entry.IdStr.Replace(EntryPrefix, "");
    private static bool IsBought(PackInfo entry) => DataCoder.LoadValue<bool>(BoughtKey(entry));
    private static int CountOf(PackInfo entry) => IsBought(entry) ? entry.diamonds : entry.diamonds * 2;

    protected override void OnCreated() => this.AddEventListener(PackStore.RefreshEvent, _ => RefreshDiamond());
    protected override void OnEnabled() => RefreshDiamond();

    public void RefreshDiamond() {
        if (Entry is not { } entry) {
            Node.Active = false;
            return;
        }
        bool isBought = IsBought(entry);
        buyBtn.Text = entry.PriceText;
        gemsCount.Node.Active = isBought;
        gemsCount.Value = $"{CountOf(entry)}";
        img_diamondT.Active = !isBought;
        singleCount.Value = $"{entry.diamonds}";
        doubleCount.Value = $"{entry.diamonds * 2}";
        diaMondLight.Active = !isBought;
        tag.Node.Active = !isBought || lastingTag.Length > 0;
        tag.Picture = Pictures.Load(isBought ? "UIIcon/Shop/shop_bg_13" : "UIIcon/Shop/shop_bg_12");
        if (tag.Node.Active) tag.Node.GetBelow<Text>(inactive: true)!.Value = (isBought ? lastingTag : "UI_商店界面_优惠说明").ToText();
    }

    [Operation]
    public void Buy() {
        if (Entry is not { } entry) return;
        PackStore.Buy(entry, "UI_商店界面_钻石数量".ToText(CountOf(entry)), () => {
            TaskAndAchiveManager.AddRechargeCount();
            UserDataManager.instance.AddDiamond(Take(entry), playAnim: true);
            PackStore.Confirm();
        });
    }
}
