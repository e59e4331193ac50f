using System.Text.Json.Nodes;
using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>Every screen of the game, as tests/Bot/Samples opens it.</summary>
public sealed class SampleTests : ScreenWorld {
    public static TheoryData<string, string> Samples() {
        var rows = new TheoryData<string, string>();
        foreach (var sample in Sample.All) {
            rows.Add(sample.Name, "en-GB");
            rows.Add(sample.Name, "zh-CN");
        }
        return rows;
    }

    [Theory]
    [MemberData(nameof(Samples))]
    public void Buttons_can_be_pressed_and_texts_fit(string sample, string locale) {
        Device.Locale = locale;
        Open(sample);
        var faults = Sample.Named(sample).Inspect(screen);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("EndlessSkillDeal")]
    [InlineData("Curses")]
    [InlineData("LatePause")]
    [InlineData("ChapterPassed")]
    public void A_panel_keeps_what_it_shows_until_it_has_folded(string sample) {
        Open(sample);
        screen.Wait(2);
        var panel = Screen.Top!;
        int shown = Shown();
        Ui.BackToLastPanel();
        screen.Frames(2);
        Assert.Equal(shown, Shown());

        int Shown() => panel.Node.GetAllBelow<Image>().Count(static part => part.Active);
    }

    [Theory]
    [InlineData("ChapterChest")]
    [InlineData("Mail")]
    [InlineData("HeroLevelUp")]
    [InlineData("ChallengeWon")]
    public void Panels_that_come_in_part_by_part_fade_in_too(string sample) {
        Open(sample);
        Assert.Equal(0, Screen.Top!.canvasGroup.Alpha);
    }

    [Fact]
    public void Every_panel_that_shows_anything_has_a_sample() {
        Enter(Stage.Title);
        var sampled = Sample.All.Select(static sample => sample.Settings.Panel.ToString()).ToHashSet();
        var missing = JsonNode.Parse(Resources.Text("PanelConfig/UIPanelType", ".json")!)!["infoList"]!.AsArray()
            .Where(row => !sampled.Contains((string)row!["panelTypeString"]!))
            .Select(static row => "PanelPrefab/" + (string)row!["path"]!)
            .Where(static path => Templates.Load(path)?.Tree.GetBelow<Graphic>(inactive: true) is not null);
        Assert.Empty(missing);
    }

    [Theory]
    [InlineData("""<Use template="Ui/ButtonGold" text="Go" clicked="Close"/><Image color="clear" stretch="all"/>""", "is covered by")]
    [InlineData("""<Use template="Ui/ButtonGold" text="Go" clicked="Close" x="900"/>""", "is off screen")]
    [InlineData("""<Use template="Ui/ButtonGold" text="Go" clicked="ClickAgree"/>""", "calls 'ClickAgree'")]
    [InlineData("""<Use template="Ui/ButtonGold" text="Go"/>""", "does nothing")]
    [InlineData("""<Text/>""", "is empty")]
    [InlineData("""<Text value="Far too many words for so small a box" w="100" h="40"/>""", "needs")]
    [InlineData("""<Text value="确定"/>""", "other language")]
    public void The_inspection_sees_a_fault(string content, string fault) {
        Enter(Stage.Menu);
        var panel = Template.FromText($"""<Panel type="HomePanel" stretch="all"><Node name="mainGO">{content}</Node></Panel>""").Make(screen.Find("Canvas"));
        Assert.Contains(Inspection.Faults(panel), line => line.Contains(fault));
    }
}
