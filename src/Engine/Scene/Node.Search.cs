namespace Lanternwood.Engine;

public sealed partial class Node {
    /// <summary>An active node of the scene by exact name.</summary>
    public static Node? Named(string name) {
        foreach (var root in Scenes.Roots) {
            if (Search(root) is { } found) return found;
        }
        return null;

        Node? Search(Node node) {
            if (!node.ActiveInTree) return null;
            if (node.Name == name) return node;
            for (int i = 0; i < node.Children.Count; i++) {
                if (Search(node.Children[i]) is { } found) return found;
            }
            return null;
        }
    }

    /// <summary>A child by name, or further down by "a/b". Inactive ones are found too.</summary>
    public Node? Find(string path) {
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        for (int i = 0; i < Children.Count; i++) {
            var child = Children[i];
            if (child.Name == name) return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        }
        return null;
    }

    public Node? Child(int index) => index >= 0 && index < Children.Count ? Children[index] : null;

    /// <summary>The first component of a type on this node.</summary>
    public T? Get<T>() where T : class {
        for (int i = 0; i < ComponentList.Count; i++) {
            if (ComponentList[i] is T found) return found;
        }
        return null;
    }

    public Component? Get(Type type) => ComponentList.Find(type.IsInstanceOfType);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>On this node or the nearest above it.</summary>
    public T? GetAbove<T>(bool inactive = false) where T : class {
        for (var node = this; node is not null; node = node.Parent)
            if ((inactive || node.ActiveInTree) && node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>All on this node and above it, the nearest first.</summary>
    public List<T> GetAllAbove<T>(bool inactive = false) where T : class {
        var found = new List<T>();
        for (var node = this; node is not null; node = node.Parent)
            if (inactive || node.ActiveInTree) found.AddRange(node.ComponentList.OfType<T>());
        return found;
    }

    /// <summary>On this node or below it, parents before children.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class {
        if (!inactive && !ActiveInTree) return null;
        if (Get<T>() is { } own) return own;
        for (int i = 0; i < Children.Count; i++) {
            if (Children[i].GetBelow<T>(inactive) is { } found) return found;
        }
        return null;
    }

    public List<T> GetAll<T>() where T : class => [.. ComponentList.OfType<T>()];

    public List<T> GetAllBelow<T>(bool inactive = false) where T : class {
        var found = new List<T>();
        Collect(this);
        return found;

        void Collect(Node node) {
            if (!inactive && !node.ActiveInTree) return;
            foreach (var component in node.ComponentList) {
                if (component is T match) found.Add(match);
            }
            for (int i = 0; i < node.Children.Count; i++) Collect(node.Children[i]);
        }
    }

    /// <summary>The first active component of a type in the scene.</summary>
    public static T? FirstInScene<T>() where T : class {
        foreach (var root in Scenes.Roots) {
            if (root.GetBelow<T>() is { } found) return found;
        }
        return null;
    }

    public static List<T> AllInScene<T>() where T : class {
        var found = new List<T>();
        foreach (var root in Scenes.Roots) found.AddRange(root.GetAllBelow<T>());
        return found;
    }
}
