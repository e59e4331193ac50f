using System.Text.Json.Nodes;
using Lanternwood.Bot;
using Lanternwood.Server;

namespace Lanternwood.Game.Tests;

/// <summary>The whole game, started by its buttons while the test server has something new.</summary>
public sealed class UpdatedStartTests : OnlineWorld {
    /// <param name="isAwaited">Off for a server that keeps requests waiting.</param>
    private void StartAsGuest(bool isAwaited = true) {
        Loop.End();
        Startup.Reset();
        File.WriteAllText(Folder("data/" + ServiceSettings.FileName), server.Settings);
        Assert.True(TestGame.Start(Folder("data"), seed: 5));
        Cache.Folder = Path.Combine(AppContext.BaseDirectory, "cache");
        Background.IsAwaited = isAwaited;
        screen.Enter(Stage.Title);
        SDKManager.DealUserAgreement();
        screen.Tap("Canvas/start");
        screen.Tap("LoginPanel/guest");
    }

    public override void Dispose() {
        WebRequest.Second = TimeSpan.FromSeconds(1);
        base.Dispose();
    }

    private static string Shipped(string path) => File.ReadAllText(Path.Combine(Resources.Locate(), path));

    [Fact]
    public void A_package_changes_tables_attack_scripts_and_texts_at_once_and_stays() {
        const string Chapters = "table/table_Chapter.json", Scripts = "table/SkillConfig.txt", Texts = "text/text_menu.json";
        var chapters = JsonNode.Parse(Shipped(Chapters))!;
        chapters["1"]!["exp"] = 4321;
        var texts = JsonNode.Parse(Shipped(Texts))!;
        texts["UI_主界面_商店"]!["Default"] = "Märket 灯";
        PublishTables("1.999", (Chapters, chapters.ToJsonString()), (Texts, texts.ToJsonString()), (Scripts, Shipped(Scripts) + "\nSkill_98765\n{\n1,AtkEnd()\n}\n"));
        StartAsGuest();
        screen.UntilScene("MainScene");
        Assert.Equal((4321, "Märket 灯"), (StaticGroup<ChapterTableInfo>.GetStaticInfoById(1)!.exp, "UI_主界面_商店".ToText()));
        screen.UntilScene("SampleScene");
        Assert.NotNull(SkillSystem.instance.GetTimeLine(98765));

        StartAsGuest();
        screen.Until(static () => GameManager.instance.Alive());
        Assert.Equal((4321, "Märket 灯"), (StaticGroup<ChapterTableInfo>.GetStaticInfoById(1)!.exp, "UI_主界面_商店".ToText()));
        Assert.Single(RequestsTo(".kpd"));
    }

    [Fact]
    public void A_silent_server_holds_the_start_only_until_the_time_outs() {
        SetFault(Fault.NoAnswer, "Version");
        WebRequest.Second = TimeSpan.FromSeconds(0.1);
        StartAsGuest(isAwaited: false);
        Assert.True(SpinWait.SpinUntil(static () => {
            Loop.Frame(0.05f);
            return Scenes.Active == "MainScene";
        }, TimeSpan.FromSeconds(60)));
        Assert.Contains(Lines, static line => line.Contains("VersionsController.txt") && line.Contains("Request timeout"));
    }

    [Fact]
    public void A_save_from_a_newer_version_is_not_written_to() {
        DataCoder.SaveValue("_VU_LSDV", 999);
        Loop.End();
        string[] before = SaveFiles();
        StartAsGuest();
        screen.Until<AlertPanel>();
        Loop.End();
        Assert.Equal(before, SaveFiles());
    }

    [Fact]
    public void An_update_is_offered_fetched_and_shown_in_its_folder_but_never_started() {
        Releases.PublishApp("1.3.0", [1, 2, 3], "More rooms");
        StartAsGuest();
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.Until(() => opened.Count == 1);
        Assert.Equal("Install update", screen.Read("Canvas/start"));
        screen.Tap("Canvas/start");
        Assert.Equal([Folder("data/UA") + Path.DirectorySeparatorChar], opened.Distinct());
        Assert.Equal((2, 1), (opened.Count, RequestsTo(".apk").Count));
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Folder("data/UA/1.3.0.apk")));
    }
}
