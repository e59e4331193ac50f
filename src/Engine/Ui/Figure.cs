namespace Lanternwood.Engine;

/// <summary>
/// A living clay model on a panel, seen from the front and fitted to its rectangle. Further models below its node (with lean 0)
/// stand beside it, in the units of a room.
/// </summary>
public sealed class Figure : Graphic {
    private const string BodyName = "figure";

    private ModelView? view;
    private float lastPixelsPerUnit;

    /// <summary>Degrees by which it has turned to the viewer's right.</summary>
    [Authored] public float Yaw;
    /// <summary>Degrees from above.</summary>
    [Authored] public float Pitch = 12;
    /// <summary>At 1 its pose at rest just fits; less leaves room for wide moves.</summary>
    [Authored] public float Zoom = 0.88f;

    public Figure() => Touchable = false;

    [Authored]
    public Model? Model {
        get;
        set {
            if (field != value) Framing = null;
            field = value;
            view?.Model = value;
        }
    }

    [Authored]
    public AnimatorController? Controller {
        get;
        set {
            field = value;
            Animator?.Controller = value;
        }
    }

    /// <summary>Plays the model's clips, also while the game is paused. None before the figure was first active.</summary>
    public Animator? Animator { get; private set; }

    /// <summary>What the rectangle shows: the figure at rest, whatever clip plays when its meshes are there.</summary>
    internal Area? Framing;

    protected internal override void OnCreated() {
        var body = Node.Find(BodyName) ?? new Node(BodyName, Node);
        view = body.GetOrAdd<ModelView>();
        view.Lean = 0;
        view.Model = Model;
        Animator = body.GetOrAdd<Animator>();
        Animator.Unscaled = true;
        Animator.Controller = Controller;
    }

    protected internal override void Paint(Painter painter) {
        if (Node.Rect is not { } rect) return;
        // Supersampling only smooths where each screen pixel lies exactly on its own samples; a figure that grows or shrinks does without.
        bool isSteady = painter.PixelsPerUnit > 0 && painter.PixelsPerUnit == lastPixelsPerUnit;
        lastPixelsPerUnit = painter.PixelsPerUnit;
        var pixels = Vector2.Round(rect.Size * (isSteady ? painter.PixelsPerUnit : painter.Detail));
        var min = isSteady ? painter.SnapToPixel(rect.Min) : rect.Min;
        var size = isSteady ? pixels / painter.PixelsPerUnit : rect.Size;
        if (FigureRenderer.Request(this, pixels) is { } region) painter.Texture(region, min, min + size, Color);
        else if (Model is not null) painter.Miss(size);
    }
}
