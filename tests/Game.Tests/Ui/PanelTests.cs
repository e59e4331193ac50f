namespace Lanternwood.Game.Tests;

/// <summary>Writes down what the manager does to it.</summary>
public sealed class DiaryPanel : BasePanel {
    public static readonly List<string> Diary = [];

    public override void OnEnter() { Diary.Add(Node.Name + " in"); base.OnEnter(); }
    public override void OnPause() { Diary.Add(Node.Name + " covered"); base.OnPause(); }
    public override void OnResume() { Diary.Add(Node.Name + " back"); base.OnResume(); }
    public override void OnExit() { Diary.Add(Node.Name + " out"); base.OnExit(); }
}

public sealed class PanelTests : GameWorld {
    private const UIPanelType A = UIPanelType.SHOP_PANEL, B = UIPanelType.WITCH_PANEL, Calm = UIPanelType.EMAIL_PANEL, Lost = UIPanelType.HOME_PANEL;

    private static UIManager Ui => UIManager.Instance;
    private static Node Shown(string name) => Node.Named("Canvas")!.Find("mUIRootUITransform/" + name)!;

    public PanelTests() {
        ExpectErrors("is unknown or there twice");
        DiaryPanel.Diary.Clear();
        Content("PanelConfig/UIPanelType.json", """
            {"infoList": [{"panelTypeString": "SHOP_PANEL", "path": "A"}, {"panelTypeString": "WITCH_PANEL", "path": "B"}, {"panelTypeString": "SHOP_PANEL", "path": "B"},
              {"panelTypeString": "EMAIL_PANEL", "path": "Calm"}, {"panelTypeString": "HOME_PANEL", "path": "Nowhere"}, {"panelTypeString": "home_panel", "path": "A"}]}
            """);
        foreach (string name in new[] { "A", "B" }) Content($"PanelPrefab/{name}.xml", """<Panel type="DiaryPanel" stretch="all"><Image name="mask" stretch="all"/><Node name="mainGO"/></Panel>""");
        Content("PanelPrefab/Calm.xml", """<Panel type="DiaryPanel" stretch="all" isPause="false"><Node name="mainGO"/></Panel>""");
        new Node("Canvas").Add<Canvas>();
        DataCoder.SaveValue("oneCheckNewOldPlayer2", true);
        new Node().Add<GameManager>();
    }

    [Fact]
    public void Panels_cover_each_other_and_closing_takes_the_one_on_top() {
        var a = Ui.PushPanel(A)!;
        var b = Ui.PushPanel(B)!;
        Assert.False(a.canvasGroup.Interactable);
        a.Close();
        Assert.Equal(["A in", "A covered", "B in", "B out", "A back"], DiaryPanel.Diary);
        Assert.True(a.canvasGroup.Interactable);
        Frames(10);
        Assert.Equal((true, false), (a.Node.Active, b.Node.Active));
        Assert.Same(b, Ui.PushPanel(B, false));
        Assert.Equal(["A out", "B in"], DiaryPanel.Diary[^2..]);
        b.maskButton!.Click();
        Assert.False(Ui.BackToLastPanel());
    }

    [Fact]
    public void The_game_stands_still_exactly_while_a_panel_in_sight_wants_it() {
        var calm = Ui.PushPanel(Calm)!;
        Assert.Equal(1, Time.Scale);
        Ui.PushPanel(A);
        var b = Ui.PushPanel(B)!;
        Ui.BackToLastPanel();
        Assert.Equal(0, Time.Scale);
        Ui.BackToLastPanel();
        Assert.Equal(1, Time.Scale);
        calm.ChangePause(true);
        Assert.Equal(0, Time.Scale);
        calm.SetPanelActive(false);
        Assert.Equal(1, Time.Scale);
        Ui.ShowTopPanel(B);
        Assert.Equal((1, true), (Time.Scale, b.Node.Active));
    }

    [Fact]
    public void A_panel_unfolds_while_the_game_stands_and_one_called_back_stays() {
        var a = Ui.PushPanel(A)!;
        Assert.Equal(0, a.mainGO.LocalScale.Y);
        Frames(10);
        Assert.Equal(1, a.mainGO.LocalScale.Y, 3);
        Ui.BackToLastPanel();
        Frames(2);
        Ui.PushPanel(A);
        Frames(20);
        Assert.Equal((true, 1f), (a.Node.Active, a.mainGO.LocalScale.Y));
        // Twice on the stack: the first closing hides it, and what is hidden holds nothing.
        Ui.PushPanel(A);
        Ui.BackToLastPanel();
        Frames(10);
        Assert.Equal((false, 1f), (a.Node.Active, Time.Scale));
        Assert.True(Ui.BackToLastPanel());
    }

    [Fact]
    public void A_panel_that_cannot_be_had_leaves_the_others_as_they_are() {
        ExpectErrors("找不到指定panel路径");
        var a = Ui.PushPanel(A)!;
        Assert.Null(Ui.PushPanel(Lost));
        Assert.Null(Ui.ShowTopPanel(UIPanelType.RESULT_PANEL));
        Assert.True(a.canvasGroup.Interactable);
        Assert.Contains(Lines, l => l.StartsWith("找不到指定panel路径:Nowhere", StringComparison.Ordinal));
        Assert.Equal(2, Lines.Count(l => l.Contains("is unknown or there twice")));
        Assert.True(Ui.BackToLastPanel());
        Assert.False(Ui.BackToLastPanel());
    }

    [Fact]
    public void Another_scene_has_its_own_panels() {
        var old = Ui.PushPanel(A)!;
        Scenes.Define("next", Template.FromText("""<Scene><Canvas name="Canvas"/></Scene>"""));
        Scenes.Load("next");
        Frames(1);
        Assert.False(old.Alive());
        Assert.False(Ui.BackToLastPanel());
        Assert.NotSame(old, Ui.PushPanel(A));
        Assert.True(Shown("A").Active);
    }
}
