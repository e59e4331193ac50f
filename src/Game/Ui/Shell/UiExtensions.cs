namespace Lanternwood.Game;

internal static class UiExtensions {
    /// <summary>Draws it over its siblings.</summary>
    public static void ToFront(this Node node) {
        int last = (node.Parent?.Children ?? Scenes.Roots).Count - 1;
        // Moving in the tree is expensive, and overlays ask for this in every frame.
        if (node.SiblingIndex != last) node.SiblingIndex = last;
    }
}
