namespace Lanternwood.Engine;

/// <summary>
/// A tree of nodes that copies are made from. Its own tree never runs a hook; changing its fields changes later copies,
/// until the scene changes.
/// </summary>
public sealed class Template {
    private readonly Func<Node> build;
    private Node? tree;

    internal Template(string path, Func<Node> build) {
        Path = path;
        this.build = build;
    }

    public string Path { get; }
    /// <summary>The last part of the path.</summary>
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The tree that copies are made from.</summary>
    public Node Tree {
        get {
            lock (this) return tree ??= build();
        }
    }

    public static Template FromText(string xml, string path = "text") => TemplateReader.Read(xml, path);

    /// <summary>A copy below a parent, with the template's local pose. Created and enabled hooks have run when this returns.</summary>
    public Node Make(Node? parent = null) => Tree.CopyTree(null, copy => copy.Place(parent));

    /// <summary>A copy that is set up before its first hook runs.</summary>
    public Node Make(Node? parent, Action<Node> setUp) => Tree.CopyTree(null, copy => {
        setUp(copy);
        copy.Place(parent);
    });

    /// <summary>A copy at a world pose.</summary>
    public Node Make(Vector3 position, Quaternion rotation, Node? parent = null) => Tree.CopyTree(null, copy => {
        if (parent.Alive()) {
            position = parent.ToLocal(position);
            rotation = Quaternion.Conjugate(parent.Rotation) * rotation;
        }
        copy.LocalPosition = position;
        copy.LocalRotation = rotation;
        copy.Place(parent);
    });

    /// <summary>Copies of the parts below the top, unplaced: what a scene consists of.</summary>
    internal List<Node> MakeParts() {
        var whole = Tree.CopyTree(null, static _ => { });
        if (whole.Get<Unreadable>() is null) return whole.Release();
        var canvas = FromText("<Canvas/>").Tree;
        canvas.Adopt(whole);
        return [canvas];
    }

    internal void DropChanges() {
        lock (this) tree = null;
    }

    public override string ToString() => Path;
}
