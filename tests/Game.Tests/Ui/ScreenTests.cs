namespace Lanternwood.Game.Tests;

/// <summary>The dialogs and overlays that the game ships.</summary>
public sealed class ScreenTests : GameWorld {
    private static UIManager Ui => UIManager.Instance;

    public ScreenTests() {
        UseShippedContent();
        StaticText.Init();
        ObjectPool.Init();
        new Node("Canvas").Add<Canvas>();
    }

    [Fact]
    public void A_dialog_does_what_it_was_told_last() {
        var done = new List<string>();
        var dialog = Ui.Push<AlertPanel>(UIPanelType.ALERT_PANEL)!;
        dialog.ShowAlert(() => done.Add("old"), () => done.Add("no"), "first", "A");
        dialog.ShowAlert(() => done.Add("new"), null, null, "B");
        dialog.SetBtnTxt("Go", null);
        dialog.confirmButton.Click();
        dialog.cancelButton.Click();
        Assert.Equal(["new"], done);
        Assert.Equal(("first", "B", "Go", false), (dialog.alertText.Value, dialog.title.Value, dialog.confirmButton.Text, dialog.cancelButton.Node.Active));
        dialog.HidePanel();
        Assert.False(dialog.Node.Active);
        Assert.True(Ui.BackToLastPanel());
    }

    [Fact]
    public void Consent_is_kept_before_the_game_goes_on_and_the_next_screen_stays() {
        GameManager.agreePrivacy.Reload(false);
        var privacy = Ui.Push<AlertPanel_Privacy>(UIPanelType.AlertPanel_Privacy)!;
        bool agreed = false;
        privacy.Init(() => {
            agreed = DataCoder.LoadValue<bool>("_dasfa_2128");
            Ui.PushPanel(UIPanelType.ALERT_PANEL);
        });
        privacy.ClickAgree();
        Frames(10);
        Assert.True(agreed);
        Assert.False(privacy.Node.Active);
        Assert.True(Ui.GetPanel(UIPanelType.ALERT_PANEL, false)!.Node.Active);
    }

    [Fact]
    public void One_framed_toast_at_a_time_each_for_its_own_while() {
        var plain = Ui.ShowTip("plain", TipStyle.Plain, 100)!.Node.Parent!;
        var first = Ui.ShowTip("one")!.Node.Parent!;
        Frames(10);
        Assert.True(first.Active);
        var second = Ui.ShowTip("two")!;
        Assert.True(plain.Active);
        Assert.Same(first, second.Node.Parent);
        Frames(115);
        Assert.Equal((true, false), (first.Active, plain.Active));
        Frames(10);
        Assert.False(first.Active);
    }

    [Fact]
    public void Rewards_fly_to_the_counter_and_go_back_to_the_pool() {
        Ui.ShowGetResoure(ResourceType.Coin, 10);
        Assert.Single(ObjectPool.GetInstance().GetObjects("GetCoinDiamond")!);
        Scenes.Define("SampleScene", Template.FromText("""
            <Scene><Canvas name="Canvas"><Panel type="MainGamePanel" stretch="all" coinImg="coin"><Node name="mainGO"/><Image name="coin" x="100" y="500"/></Panel></Canvas></Scene>
            """));
        Scenes.Load("SampleScene");
        Frames(1);
        // There is no hero whose coins it could count.
        MainGamePanel.instance!.Enabled = false;
        Ui.ShowGetResoure(ResourceType.Coin, 10);
        var reward = Node.Named("GetCoinDiamond")!;
        Assert.Equal(10, Enumerable.Range(0, reward.Children.Count).Count(i => reward.Child(i)!.Active));
        var first = reward.Child(0)!;
        Frames(45);
        Assert.InRange(Vector3.Distance(first.Position, MainGamePanel.instance!.coinImg!.Node.Position), 0, 40);
        Frames(32);
        Assert.False(reward.Active);
    }

    [Fact]
    public void Several_who_wait_share_one_overlay_that_is_seen_after_a_while_only() {
        Ui.ShowLoading();
        var overlay = Ui.GetPanel(UIPanelType.LOADING_PANEL, true)!;
        Frames(10);
        Assert.Equal(0, overlay.canvasGroup.Alpha);
        Frames(20);
        Ui.ShowLoading();
        Assert.Equal(1, overlay.canvasGroup.Alpha);
        Assert.False(Ui.BackToLastPanel());
        Ui.CloseLoading();
        Frames(10);
        Assert.False(overlay.Node.Active);
    }

    [Theory]
    [InlineData(DescriptionType.Skill, 7, "Fireball", "It burns")]
    [InlineData(DescriptionType.Skill, 19, "Riposte", "")]
    [InlineData(DescriptionType.Equipment, 213, "Ring III", "Class 3")]
    public void A_description_finds_its_words(DescriptionType type, int id, string name, string words) {
        new Node().Add<UserDataManager>();
        UserDataManager.instance.AccountInfo.Value.accountLv = 25;
        StaticText.Texts.TryRemove("skill_name_19", out _);
        StaticText.Texts["skill_des_19"] = "";
        StaticText.Texts["skill_name_7"] = "Fireball";
        StaticText.Texts["skill_des_7"] = "It burns";
        StaticText.Texts["equip_name_15"] = "Ring III";
        StaticText.Texts["equip_desc_15"] = "Class {0}";
        StaticGroup<SkillTableInfo>.Reload();
        var about = Ui.Push<SkillPropDesPanel>(UIPanelType.SKILLPROPDES_PANEL)!;
        about.GetShowUI(id, type);
        Assert.Equal((name, words), (about.textName.Value, about.textDes.Value));
    }
}
