using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The menu on a Monday noon, two hours east of Greenwich.</summary>
public abstract class LiveOpsWorld : HubWorld {
    protected static readonly DateTimeOffset Noon = new(2030, 3, 4, 12, 0, 0, TimeSpan.FromHours(2));

    protected static int Pieces => Profile.GetEquipCount.Value;
    protected static (long Coins, long Diamonds) Purse => (Profile.CoinValue, Profile.DiamondValue);

    protected LiveOpsWorld() {
        TestClock.Set(Noon);
        Enter(Stage.Menu);
    }

    /// <summary>What the box on top has granted, as "type|id|num"; then it is closed.</summary>
    protected List<string> TakeBox() {
        var box = screen.Until<BoxOpenPanel>(frames: 10);
        Ui.BackToLastPanel();
        return [.. box.boxUnits.Select(static unit => unit.ToString())];
    }

    protected void Checkout(string answer = "yes") {
        screen.Tap("ChannelPurchase/" + answer);
        screen.Until(() => !screen.IsShown("ChannelPurchase"), frames: 10);
    }

    protected static void ReloadTable<T>(string json, string folder) where T : StaticInfo, new() {
        string shipped = Resources.Root;
        Directory.CreateDirectory(Path.Combine(folder, "table"));
        File.WriteAllText(Path.Combine(folder, "table/other.json"), json);
        Resources.Init(folder);
        StaticGroup<T>.ReloadFromLocalJsonFile("table/other");
        Resources.Init(shipped);
    }
}
