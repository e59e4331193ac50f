namespace Lanternwood.Game;

/// <summary>Marks what is new.</summary>
public sealed class RedPoint : Component {
    [Authored] public bool haveShakeAni;
    [Authored] public Text? txt;

    protected override void OnCreated() {
        if (haveShakeAni) Wiggle.Start(Node);
    }

    protected override void OnStart() =>
        txt?.Value = StaticText.NowUseLanguage.Contains("Chinese", StringComparison.Ordinal) ? "UI_红点_新".ToText() : "New";
}
