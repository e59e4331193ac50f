namespace Lanternwood.Game;

/// <summary>Names the cell and the content of a list; it has no behaviour.</summary>
public sealed class ReuseScrollView : Component {
    [Authored] public Node? cell, cellContent;
}
