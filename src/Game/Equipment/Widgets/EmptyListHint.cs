namespace Lanternwood.Game;

/// <summary>Shows its label while a list has no cells.</summary>
public sealed class EmptyListHint : Component {
    [Authored] public Node list = null!, label = null!;

    // Spare cells are hidden from the end, so the first one tells.
    protected override void OnLate() => label.Active = list.Child(0) is not { Active: true };
}
