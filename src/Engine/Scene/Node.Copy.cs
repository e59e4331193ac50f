namespace Lanternwood.Engine;

public sealed partial class Node {
    /// <summary>A copy of this node and all below it as they stand, under the same parent or another.</summary>
    public Node Copy(Node? parent = null) => CopyTree(null, copy => copy.Place(parent ?? Parent));

    internal Node CopyTree(Dictionary<Thing, Thing>? copies, Action<Node> place) {
        copies ??= [];
        var copy = Build(this, copies);
        // Fields are copied once all nodes exist, so that references inside the tree can point to their copies.
        foreach (var (from, to) in copies) {
            if (from is not Component) continue;
            try { Fields.Copy(from, to, copies); }
            catch (Exception error) { Log.Exception(error, Path); }
        }
        place(copy);
        return copy;
    }

    private static Node Build(Node from, Dictionary<Thing, Thing> copies) {
        var node = Unplaced(from.Name);
        copies[from] = node;
        node.Tag = from.Tag;
        node.Layer = from.Layer;
        node.Survives = from.Survives;
        node.Source = from.Source;
        node.active = from.active;
        node.localPosition = from.localPosition;
        node.localRotation = from.localRotation;
        node.localScale = from.localScale;
        if (from.rect is not null) node.Rect = from.rect.Copy();
        foreach (var part in from.ComponentList) copies[part] = node.Add(part.GetType());
        for (int i = 0; i < from.Children.Count; i++) node.Adopt(Build(from.Children[i], copies));
        return node;
    }

    /// <summary>Detaches the children of an unplaced node, to be placed separately.</summary>
    internal List<Node> Release() {
        var parts = new List<Node>();
        foreach (var child in Children) {
            child.Parent = null;
            parts.Add(child);
        }
        return parts;
    }

    /// <summary>Places several trees at once: all stand in the scene before the first hook runs.</summary>
    internal static void PlaceAll(List<Node> nodes) {
        foreach (var node in nodes) {
            Scenes.AddRoot(node);
            node.MarkMoved();
        }
        var changed = Changes.Take();
        foreach (var node in nodes) node.PropagateActive(changed.List);
        changed.Sort();
        Pass.ChangedAll();
        foreach (var component in changed.List) Lifecycle.Refresh(component);
        Changes.Return(changed);
    }
}
