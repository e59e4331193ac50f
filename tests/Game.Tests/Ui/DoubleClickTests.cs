using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The second half of a double click reaches nothing that has only just appeared, or lay beneath.</summary>
public sealed class DoubleClickTests : ScreenWorld {
    private static UserDataManager Profile => UserDataManager.instance;
    private static int Pieces => MultiDynamicGroup<EquipData>.Instance.Infos.Count;

    [Theory]
    [InlineData("AlicePromised", "confirm")]
    [InlineData("FirstWeek", "SevenDayPanel/signIn")]
    [InlineData("DailyPacks", "ticket/buy")]
    [InlineData("MiniShop", "AlertPanel_MiniShop/diamonds6/buy")]
    [InlineData("GoldPieceDetail", "EquipItemDetailPanel/reforge0")]
    [InlineData("HubDunes", "Chapters/rewards")]
    [InlineData("Menu", "topBar/account")]
    [InlineData("Menu", "topBar/energy")]
    [InlineData("Pause", "PausePanel/sound")]
    [InlineData("Dismantle", "EquipResolve/cells/EquipPackageItem[9]")]
    public void Two_clicks_do_what_one_does(string sample, string button) => Assert.Equal(After(sample, () => screen.Tap(button)), After(sample, () => screen.DoubleTap(button)));

    private string After(string sample, Action click) {
        DeleteSaves();
        Open(sample);
        click();
        screen.Wait(1.5f);
        return $"{Scenes.Active}, on top {Screen.Top?.Node.Name}, {Profile.DiamondValue} diamonds, {Pieces} pieces, {Profile.UserItemNum(ItemType.洗炼石)} stones, {Profile.PlayerChooseRole.Value}, " +
            $"sound {Profile.PlaySettingInfo.Value.isSoundEffect}, marks {Node.AllInScene<Image>().Count(static image => image.Node.Name == "picked")}";
    }

    [Fact]
    public void Pieces_are_merged_only_by_a_click_of_its_own() {
        Enter(Stage.Menu);
        Gear.GiveMany(22, 9);
        screen.OpenMerge();
        screen.DoubleTap("EquipCompound/quick");
        screen.Wait(1);
        Assert.True(screen.IsShown("QuickCompound/confirm"));
        screen.Tap("QuickCompound/close");
        screen.Tap("EquipCompound/cells/EquipPackageItem");
        screen.Tap("EquipItemDetailPanel/right");
        screen.DoubleTap("EquipCompound/fill");
        screen.Wait(1);
        Assert.Equal(9, Pieces);
    }

    [Fact]
    public void The_button_that_switches_accounts_appears_clear_of_the_title_s_start_button() {
        Open("LoggingIn");
        screen.Wait(1);
        Assert.True(EdgeOf(screen.Find("LoginPanel/switch"), static rect => rect.Min) > EdgeOf(LoadingScene.instance!.startBtn, static rect => rect.Max));

        static float EdgeOf(Node button, Func<Rect, Vector2> corner) => button.ToWorld(new(corner(button.Rect!), 0)).Y;
    }

    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.5f)]
    [InlineData(0.8f)]
    public void Who_clicks_on_and_on_buys_ten_chests_once(float pause) {
        Enter(Stage.Menu);
        Gear.Give(1);
        Profile.DiamondValue = 20_000;
        screen.Tap("tabBar/shop");
        screen.Wait(0.6f);
        screen.Tap("tenBox/open");
        screen.Wait(1);
        var yes = screen.Find("AlertPanel/yes").Position;
        screen.Tap("AlertPanel/no");
        // Scrolled so that the chests' button lies where the answer appears.
        var list = screen.Find("tenBox").GetAbove<ScrollView>()!;
        list.Content!.LocalPosition += Vector3.UnitY * (yes.Y - screen.Find("tenBox/open").Position.Y);
        screen.DoubleTap("tenBox/open");
        Assert.Equal(20_000, Profile.DiamondValue);
        screen.Tap("AlertPanel/yes");
        long left = Profile.DiamondValue;
        Assert.InRange(left, 1, 19_999);
        // A second after the summary has closed, whoever still clicks means it.
        float since = 0;
        for (int i = 0; i < 30 / pause && since < 1; i++) {
            screen.Wait(pause);
            screen.TapAt(yes.AsVector2());
            since = Screen.Top is BoxOpenPanel ? 0 : since + pause;
        }
        Assert.Equal((left, null), (Profile.DiamondValue, Screen.Top));
    }

    [Theory]
    [InlineData("LateAchievements", "claim", typeof(BoxOpenPanel))]
    [InlineData("DailyTasks", "refresh", typeof(TaskAndAchivePanel))]
    public void Who_clicks_through_a_reward_then_claims_the_next_without_a_pause_but_pays_for_nothing(string sample, string button, Type top) {
        const float pause = 0.5f;
        Open(sample);
        screen.Wait(1);
        var place = screen.Find($"TaskAndAchievePanel/{button}").Position.AsVector2();
        screen.Tap("TaskAndAchievePanel/claim");
        screen.Until(() => ClickAgain() is not BoxOpenPanel, frames: 20);
        Assert.IsType(top, ClickAgain());

        BasePanel? ClickAgain() {
            screen.Wait(pause);
            screen.TapAt(place);
            return Screen.Top;
        }
    }
}
