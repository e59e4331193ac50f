namespace Lanternwood.Game;

/// <summary>The menu's settings page. It has no switches yet.</summary>
public sealed partial class SettingPanel : Component {
    public static SettingPanel? lastInstance { get; private set; }

    protected override void OnCreated() => lastInstance = this;
    public void ResetBtnRateHeight() { }
}
