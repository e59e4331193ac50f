namespace Lanternwood.Engine;

/// <summary>Stands where a template could not be read or found: a sign among widgets, a figure in the room.</summary>
internal sealed class Unreadable : Component {
    protected internal override void OnCreated() {
        if (Node.GetAbove<Canvas>(inactive: true) is null) Node.Add<ModelView>(v => v.Model = Models.Missing(Node.Name));
        else {
            Node.Rect ??= new Rect { SizeDelta = new(100) };
            Node.Add<Image>(i => i.Picture = Pictures.Missing(Node.Name));
        }
    }

    public static Node Make(string path) {
        var node = Node.Unplaced(path[(path.LastIndexOf('/') + 1)..]);
        node.Add<Unreadable>();
        return node;
    }
}
