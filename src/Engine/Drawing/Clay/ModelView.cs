namespace Lanternwood.Engine;

/// <summary>
/// Shows a model: hangs one node for each of its parts below its own, named and nested like the parts, for clips to move.
/// Its bounds and joints are known at once, its meshes come when they are made.
/// </summary>
[Order(-50)] // Whoever looks for parts while being created must find them.
public sealed class ModelView : Component {
    private const string TopName = "model";
    private const float HeelRoom = 0.25f;

    private Model? model;
    private Node? top;
    private readonly List<Material> special = [];
    private Quaternion leaningFrom;

    [Authored]
    public Model? Model {
        get => model;
        set {
            if (model == value) return;
            model = value;
            if (!HasCreated) return;
            top?.Destroy();
            top = null;
            Build();
        }
    }

    /// <summary>Degrees to lean back, in place of the model's own.</summary>
    [Authored] public float? Lean;

    /// <summary>Shared by all parts but those that have a kind of their own.</summary>
    public Material Material { get; } = new();

    /// <summary>Mixed over the whole figure by its alpha: hits, frost, poison.</summary>
    [Authored]
    public Color Tint {
        get => Material.Tint;
        set {
            Material.Tint = value;
            foreach (var material in special) material.Tint = value;
        }
    }

    /// <summary>Multiplies the colours of its clay; parts that glow keep theirs.</summary>
    [Authored] public Color Shade { get => Material.Color; set => Material.Color = value; }

    /// <summary>The share of its light that is its own, 0 to 1: fighters stay visible at night.</summary>
    [Authored] public float Glow { get => Material.Glow; set => Material.Glow = value; }

    /// <summary>The box around the figure in the world, as it was built.</summary>
    public (Vector3 Min, Vector3 Max) Bounds {
        get {
            if (model is null) return (Node.Position, Node.Position);
            Vector3 min = new(float.MaxValue);
            Vector3 max = new(float.MinValue);
            for (int i = 0; i < 8; i++) {
                Vector3 isMax = new(i & 1, i >> 1 & 1, i >> 2);
                var corner = Node.ToWorld(model.Scale * Vector3.Lerp(model.Min, model.Max, isMax));
                min = Vector3.Min(min, corner);
                max = Vector3.Max(max, corner);
            }
            return (min, max);
        }
    }

    /// <summary>Whether the main camera has it in its picture, drawn or not.</summary>
    public bool Seen {
        get {
            if (!Active || Camera.Main is not { } camera) return false;
            var (min, max) = Bounds;
            return camera.Sees((min + max) / 2, (max - min).Length() / 2);
        }
    }

    protected internal override void OnCreated() => Build();

    protected internal override void OnLate() => LeanBack();

    private void Build() {
        if (model is null) return;
        // A copy of a live figure has its parts already.
        top = Node.Find(TopName) ?? new Node(TopName, Node);
        top.LocalScale = new(model.Scale);
        special.Clear();
        var nodes = new Dictionary<ModelPart, Node>();
        foreach (var part in model.Parts) {
            var above = part.Above is null ? top : nodes[part.Above];
            if (above.Find(part.Name) is not { } node)
                node = new Node(part.Name, above) { LocalPosition = part.Joint - (part.Above?.Joint ?? Vector3.Zero), LocalRotation = part.Turn };
            nodes[part] = node;
            var view = node.GetOrAdd<PartView>();
            view.Part = part;
            view.Material = part.Material == Material.Kind ? Material : Special(part.Material);
        }
        leaningFrom = default;
        LeanBack();
    }

    private Material Special(string kind) {
        if (special.Find(m => m.Kind == kind) is { } known) return known;
        special.Add(new Material { Kind = kind, Tint = Tint });
        return special[^1];
    }

    /// <summary>Leans away from the camera, whichever way the figure faces.</summary>
    private void LeanBack() {
        if (top is null || Node.Rotation == leaningFrom) return;
        leaningFrom = Node.Rotation;
        float lean = Lean ?? model!.Lean;
        if (lean == 0) return;
        top.Rotation = Space.Turn(lean, 0, 0) * leaningFrom;
        // Lifted a little, or the heels sink into the floor.
        top.LocalPosition = new(0, HeelRoom * model!.Scale * MathF.Sin(lean * Space.ToRadians), 0);
    }
}
