using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>Every sample of tests/Bot/Samples in the running game: "panels:Pause", in Chinese "panels:Pause-zh".</summary>
public sealed class Panels : Exhibit {
    private const string Chinese = "-zh";

    public override IEnumerable<string> Subjects => Sample.All.SelectMany(static sample => new[] { sample.Name, sample.Name + Chinese });
    public override float Moment => Shown.Settings.Wait;
    private Sample Shown => Sample.Named(Subject.Replace(Chinese, ""));

    public override void Build() {
        Device.Locale = Subject.EndsWith(Chinese, StringComparison.Ordinal) ? "zh-CN" : "en-GB";
        TestGame.OpenServices();
        VekUtils.Init();
        Scenes.Load("LoadingScene");
        // The way there is not drawn.
        var draw = Loop.Draw;
        Loop.Draw = null;
        Shown.Open(new Screen());
        Loop.Draw = draw;
    }
}
