namespace Lanternwood.Game;

/// <summary>Shows the curses that the enemies of a run have been given. It has no cards yet.</summary>
public sealed class EndlessDemonPanel : BasePanel {
    public void Init(List<AdditionType> curses) { }
}
