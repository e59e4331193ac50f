using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The scene that the game begins with.</summary>
public sealed class Title : Exhibit {
    public override IEnumerable<string> Subjects => ["english", "chinese"];
    /// <summary>Nobody blinks then.</summary>
    public override float Moment => 3;

    public override void Build() {
        Device.Locale = Subject == "chinese" ? "zh-CN" : "en-GB";
        TestGame.OpenServices();
        VekUtils.Init();
        GameManager.agreePrivacy.Value = true;
        Scenes.Load("LoadingScene");
        Loop.Frame(0);
    }
}
