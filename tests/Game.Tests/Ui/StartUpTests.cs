using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>From the title to the menu, by the buttons.</summary>
public sealed class StartUpTests : ScreenWorld {
    private readonly List<string> events = [];

    private static LoadingScene Title => LoadingScene.instance!;

    private void OpenTitle() {
        Enter(Stage.FirstStart);
        EventTracker.Tracked += (name, value) => events.Add($"{name} {value}");
    }

    /// <summary>As a player who has given all answers before.</summary>
    private void LaunchAsGuest() {
        OpenTitle();
        GameManager.agreePrivacy.Value = true;
        SDKManager.DealUserAgreement();
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
    }

    [Fact]
    public void The_first_start_asks_everything_once_and_ends_in_a_run_and_the_next_in_the_menu() {
        OpenTitle();
        screen.Tap("AlertPanel_Privacy/read");
        Assert.Equal(MusicManager.MusicVolume, MusicManager.backMusicSource!.Volume);
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.Tap("AlertPanel_Privacy/agree");
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/close");
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
        var agreement = screen.Until<AlertPanel>();
        // The title must not shine through between the two.
        Assert.InRange(Ui.GetPanel(UIPanelType.LOGIN_PANEL, isTop: false)!.canvasGroup.Alpha, 0.8f, 1);
        screen.Tap(agreement.confirmButton);
        Assert.Empty(Ui.mPanelStack);
        Assert.True(VekChannelManager.IsAcceptAdsPolicy());
        float filling = Time.Real;
        screen.UntilScene("MainScene");
        Assert.InRange(Time.Real - filling, 3.95f, 4.11f);
        screen.UntilScene("SampleScene");
        Assert.Equal(UserDataManager.instance.firstRole, GameManager.instance.player.playerRole);
        Assert.Equal([$"heroInitial {(int)UserDataManager.instance.firstRole}"], events.FindAll(static e => e.StartsWith("heroInitial")));
        Assert.Single(events, static e => e.StartsWith("Loading "));

        OpenTitle();
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
        screen.UntilScene("MainScene");
        screen.Wait(3);
        Assert.Equal("MainScene", Scenes.Active);
    }

    [Fact]
    public void No_notice_flashes_on_the_way_into_a_first_run_that_comes_at_the_second_start() {
        DataCoder.SaveValue("OldPlayer", true);
        DataCoder.SaveValue("PlayerBranch", "B");
        LaunchAsGuest();
        screen.UntilScene("MainScene");
        List<string?> panels = [];
        while (Scenes.Active == "MainScene" && panels.Count < 100) {
            panels.Add(Screen.Top?.Node.Name);
            screen.Frames(1);
        }
        Assert.Equal([null, "InterludePanel"], panels.Distinct());
        Assert.Equal("SampleScene", Scenes.Active);
    }

    [Fact]
    public void A_save_from_a_newer_version_is_refused_for_good() {
        File.WriteAllText(Folder("data/services.ini"), "[Channel]\nAge=1");
        DataCoder.SaveValue("_VU_LSDV", 999);
        LaunchAsGuest();
        // Closing the minors' notice over it must not let the start-up go on.
        screen.Tap(screen.Until<Alertpanel_anti>().btn_common);
        screen.Wait(6);
        var refusal = screen.Until<AlertPanel>();
        Assert.Equal(("LoadingScene", false, 999), (Scenes.Active, GameManager.instance.Alive(), DataCoder.LoadValue<int>("_VU_LSDV")));
        Assert.False(refusal.cancelButton.Node.Active);
        screen.Tap(refusal.confirmButton);
        Assert.True(Loop.QuitAsked);
    }

    [Fact]
    public void Who_must_verify_his_age_comes_back_to_the_start_button() {
        File.WriteAllText(Folder("data/services.ini"), "[Channel]\nAge=3");
        LaunchAsGuest();
        screen.Until<Alertpanel_anti_addiction>().ClickApprove();
        screen.Tap("Canvas/start");
        screen.Until<LoginPanel>();
    }

    [Fact]
    public void The_bar_follows_a_download_at_its_own_pace_and_offers_to_cancel_after_ten_seconds() {
        OpenTitle();
        screen.Frames(1);
        Title.OnHotFixProgress(0.5f);
        screen.Wait(1);
        Assert.Equal(0.25f, Title.progressSlider.Value, 0.01f);
        screen.Wait(8.9f);
        Assert.Equal((0.5f, false), (Title.progressSlider.Value, Title.cancelBtn.Node.Active));
        screen.Wait(0.2f);
        Assert.True(Title.cancelBtn.Node.Active);
        // All bytes are here, but the unpacking takes its time.
        Title.OnHotFixProgress(1);
        screen.Wait(5);
        Assert.False(Title.manager.Active);
        Title.OnHotFixFinished(HotFix.HotFixResult.Pass);
        screen.Wait(0.3f);
        Assert.Equal((true, false), (Title.manager.Active, Title.cancelBtn.Node.Active));
        Assert.InRange(Title.progressSlider.Value, 0, 0.1f);
    }

    [Fact]
    public void A_running_request_for_the_time_holds_the_menu_until_it_ends() {
        LaunchAsGuest();
        screen.Wait(1);
        WebTime.IsWebTimeAvailable = false;
        WebTime.IsInRequest = true;
        screen.Wait(10);
        Assert.Equal(("LoadingScene", "100%"), (Scenes.Active, Title.progress.Value));
        WebTime.IsInRequest = false;
        screen.UntilScene("MainScene", frames: 3);
    }

    [Fact]
    public void An_update_that_fails_is_offered_again_and_can_be_put_off() {
        LaunchAsGuest();
        screen.Wait(1);
        Title.OnUpdateAnswer(new("9.9.9", "More rooms", "http://127.0.0.1:1/none"));
        Device.Online = static () => false;
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.Until(() => screen.IsShown("TipTxt"));
        screen.Tap(screen.Until<AlertPanel>().cancelButton);
        screen.UntilScene("MainScene", frames: 3);
        Assert.Equal(["UpdateVersion 1", "UpdateVersion 0"], events.FindAll(static e => e.StartsWith("UpdateVersion") || e.StartsWith("Loading")));
    }

    [Fact]
    public void The_curtain_in_front_of_a_run_lifts_in_the_run() {
        Enter(Stage.Run);
        Assert.InRange(screen.Find("InterludePanel").Get<Engine.Group>()!.Alpha, 0.5f, 0.99f);
        screen.Tap("MainGamePanel/pause");
        screen.Wait(1);
        Assert.False(screen.IsShown("InterludePanel"));
    }

    [Fact]
    public void The_lantern_of_a_curtain_that_comes_again_swings_on_in_the_next_scene() {
        Enter(Stage.Run);
        // When it hangs on the other side than at its start.
        screen.Until(static () => Time.Real % 3.6f is > 1.8f and < 1.9f);
        Ui.PushPanel(UIPanelType.INTERLUDE_PANEL);
        screen.Frames(2);
        var before = Lantern();
        ExTools.LoadScene("MainScene");
        screen.Frames(2);
        Assert.InRange(Quaternion.Dot(before, Lantern()), 0.9999f, 1.0001f);

        Quaternion Lantern() => screen.Find("InterludePanel/lantern").LocalRotation;
    }
}
