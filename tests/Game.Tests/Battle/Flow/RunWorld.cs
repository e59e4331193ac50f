using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The whole game with a run in play, and a bot that can play it on.</summary>
public abstract class RunWorld : IDisposable {
    private readonly string folder = Directory.CreateTempSubdirectory("lanternwood-run-").FullName;
    protected Journey journey = null!;

    protected RunWorld() => Open();

    protected static LevelManager Level => LevelManager.instance;
    protected static CharacterPlayer Hero => GameManager.instance.player;
    protected static BattleDataManager Record => BattleDataManager.instance;
    protected static bool IsGateOpen => !LevelFloor.instance.wallParent!.Find("upwall_m")!.Active;
    protected static MainGamePanel Hud => MainGamePanel.instance!;
    protected Screen screen => journey.Screen;
    protected string Data => Path.Combine(folder, "data");

    private void Open() {
        Startup.Reset();
        Device.Locale = "en-US";
        Device.Clock = static () => TestClock.Noon;
        Assert.True(TestGame.Start(Data, 5));
        journey = new() { IsImmortal = true };
    }

    /// <summary>Ends the program, lets something happen, and starts it again up to the menu.</summary>
    protected void Restart(Action? between = null) {
        journey.Dispose();
        between?.Invoke();
        Open();
        screen.UntilScene("MainScene");
        Frames(1);
    }

    protected void Frames(int count) => screen.Frames(count);

    /// <summary>Until the next room of a run stands; answers the question whether to go on.</summary>
    protected void Enter(bool goesOn = false) {
        journey.EnterRun(goesOn);
        Frames(3);
    }

    /// <summary>Returns the diamonds that the player has then.</summary>
    protected long BuyDiamondsAndLeaveShop() {
        screen.Tap("ShopPanel/diamonds1/buy");
        screen.Tap("ChannelPurchase/yes");
        screen.Until(static () => UserDataManager.instance.DiamondValue > 0);
        screen.Tap("ShopPanel/close");
        return UserDataManager.instance.DiamondValue;
    }

    protected static void KillAll() { foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) enemy.Dead(); }

    public virtual void Dispose() {
        Assert.Empty(journey.Errors);
        journey.Dispose();
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
    }
}
