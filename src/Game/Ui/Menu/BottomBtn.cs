namespace Lanternwood.Game;

/// <summary>A tab of the main menu.</summary>
public sealed class BottomBtn : Component {
    public void UnlockAni() { }
}
