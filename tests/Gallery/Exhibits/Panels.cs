using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>Every panel as it opens, in English and in Chinese; "run:pause" and "run:end" show those of a run.</summary>
public sealed class Panels : Exhibit {
    private const string Chinese = "-zh";

    public override IEnumerable<string> Subjects =>
        Enum.GetNames<UIPanelType>().Where(p => p is not ("PAUSE_PANEL" or "SETTLEMENTPANEL") && Resources.Text("PanelConfig/UIPanelType", ".json")!.Contains($"\"{p}\"")).Concat(["toast", "reward"]).SelectMany(p => new[] { p, p + Chinese });

    public override float Moment => Subject.StartsWith("reward", StringComparison.Ordinal) ? 0.7f : 0.9f;

    public override void Build() {
        Device.Locale = Subject.EndsWith(Chinese, StringComparison.Ordinal) ? "zh-CN" : "en-GB";
        StaticText.Init();
        ObjectPool.Init();
        Template.FromText("""<Canvas name="Canvas"><Image picture="UIBack/Wood" stretch="all"/></Canvas>""", "Back").Make();
        string what = Subject.Replace(Chinese, "");
        var ui = UIManager.Instance;
        string long1 = "UI_退出游戏_描述".ToText(), title = "UI_退出游戏_标题".ToText();
        switch (what) {
            case "toast":
                ui.ShowTip("UI_广告_无网络".ToText(), 0, 100);
                ui.ShowTip("UI_广告_无网络".ToText(), 1, 300);
                break;
            case "reward":
                // Rewards fly where there is a counter.
                Scenes.Define("SampleScene", Template.FromText("""
                    <Scene>
                      <Canvas name="Canvas">
                        <Image picture="UIBack/Wood" stretch="all"/>
                        <Panel type="MainGamePanel" stretch="all" coinImg="icon"><Use name="mainGO" template="Ui/Pill" anchor="top" x="180" y="-60"><Inside node="icon" picture="UIIcon/Coin"/><Inside node="label" value="380"/></Use></Panel>
                      </Canvas>
                    </Scene>
                    """, "Counter"));
                Scenes.Load("SampleScene");
                Loop.Frame(0.01f);
                // There is no hero whose coins it could count.
                MainGamePanel.instance!.Enabled = false;
                UIManager.Instance.ShowGetResoure(101, 10);
                break;
            default:
                switch (ui.PushPanel(Enum.Parse<UIPanelType>(what))) {
                    case AlertPanel alert: alert.ShowAlert(null, static () => { }, what == "ALERT_PANEL" ? long1 : null, title); break;
                    case SkillPropDesPanel about: about.GetShowUI(title, "UI_存档检测_版本不匹配".ToText()); break;
                }
                break;
        }
    }
}
