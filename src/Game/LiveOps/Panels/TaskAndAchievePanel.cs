namespace Lanternwood.Game;

/// <summary>Daily tasks and achievements. It has no template yet.</summary>
public sealed class TaskAndAchievePanel : BasePanel {
    public void Init() { }
}
