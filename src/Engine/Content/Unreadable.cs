namespace Lanternwood.Engine;

/// <summary>The visible placeholder for a template that is missing or unreadable: a picture in a canvas, a model elsewhere.</summary>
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
