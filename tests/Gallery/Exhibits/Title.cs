using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The scene that the game begins with; "title:start" goes on from there into the wood.</summary>
public sealed class Title : Exhibit {
    public override IEnumerable<string> Subjects => ["english", "chinese", "start"];
    public override float Moment => 2.4f;

    public override void Build() {
        AppFolders.Init(Directory.CreateTempSubdirectory("lanternwood-title-").FullName);
        BattleLayers.Init();
        Device.Locale = Subject == "chinese" ? "zh-CN" : "en-GB";
        VekUtils.Init();
        Scenes.Load("LoadingScene");
        Loop.Frame(0);
        if (Subject == "start") new Node("Hand") { Survives = true }.Add<Hand>();
    }

    /// <summary>Presses what a player would.</summary>
    private sealed class Hand : Component {
        private float wait = 2.6f;

        protected override void OnFrame() {
            if ((wait -= Time.RealDelta) > 0) return;
            wait = 0.6f;
            if (UIManager.Instance.mPanelStack.TryPeek(out var top)) (top as AlertPanel)?.confirmButton.Click();
            else Node.FirstInScene<LoadingScene>()?.startBtn.Click();
        }
    }
}
