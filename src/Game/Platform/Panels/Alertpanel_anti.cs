namespace Lanternwood.Game;

/// <summary>Tells a minor how long they may still play today, or that they may not.</summary>
public sealed class Alertpanel_anti : BasePanel {
    private const int StartSprite = 0, QuitSprite = 1;

    [Authored] public Text txt_desc = null!, txt_btn = null!;
    [Authored] public Button btn_common = null!;
    [Authored] public List<Picture> sprites = [];

    public void Init() {
        bool mayPlay = MinorRules.MayPlay;
        txt_desc.Value = Notice();
        txt_btn.Value = (mayPlay ? "开始游戏" : "退出游戏").ToText();
        btn_common.Get<Image>()!.Picture = sprites[mayPlay ? StartSprite : QuitSprite];
        btn_common.Clicked.Clear();
        btn_common.Clicked.Add(mayPlay ? Close : SDKManager.ExitGame);
    }

    public override void OnExit() {
        base.OnExit();
        // In a run the loading scene is long gone.
        if (LoadingScene.instance.Alive()) LoadingScene.instance.isStopUpdate = false;
    }

    private static string Notice() {
        if (MinorRules.IsCurfew) return "根据相关规定，每日22时至次日8时，网络游戏企业不得以任何形式为未成年人提供游戏服务。".ToText();
        if (MinorRules.SecondsLeftToday <= 0) return "抱歉，您今日的游玩时长已达上限。".ToText();
        return string.Format("您今日剩余游玩时长还剩{0}分钟，祝您游玩愉快！".ToText(), MinorRules.SecondsLeftToday / 60);
    }
}
