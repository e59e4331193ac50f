namespace Lanternwood.Game;

/// <summary>The opening story. At its end chapter 1 starts with the first hero.</summary>
public sealed class OpenAnimationPanel : BasePanel {
    protected override void OnCreated() {
        base.OnCreated();
        MusicManager.PlayMusic("Sound/music_plot");
    }

    public override void CloseAni() => SetPanelActive(false);

    [Operation] public void ClosePanel() => MainUI.InitRoleSelect();
}
