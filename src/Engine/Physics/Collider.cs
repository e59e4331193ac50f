namespace Lanternwood.Engine;

/// <summary>
/// A place that can be touched. With a <see cref="Engine.Body"/> on the same node it moves as a body does; without one it is
/// one of the room's own. Contacts are told to the components of its own node.
/// </summary>
public abstract class Collider : Component {
    private ColliderKind kind;
    private Vector3 center;
    private int outlineMoves = -1, listedMoves = -1;
    private Outline outline;

    /// <summary>Changing it counts as switching off and on.</summary>
    [Authored]
    public ColliderKind Kind {
        get => kind;
        set {
            if (kind == value) return;
            kind = value;
            if (Session == 0) return;
            Physics.Leave(this);
            Physics.Join(this);
        }
    }

    /// <summary>The middle, in the node's own space.</summary>
    [Authored]
    public Vector3 Center {
        get => center;
        set {
            center = value;
            Resized();
        }
    }

    public Bounds Bounds {
        get {
            ref readonly var o = ref Outline;
            return new(new(o.Center.X, (o.Bottom + o.Top) / 2, o.Center.Y),
                new(o.Reach(Vector2.UnitX), (o.Top - o.Bottom) / 2, o.Reach(Vector2.UnitY)));
        }
    }

    /// <summary>The body that carries it, if any.</summary>
    public Body? Body { get; internal set; }

    /// <summary>A new number for each time it is switched on, 0 while it is off.</summary>
    internal int Session;
    /// <summary>The first step whose contacts it takes part in.</summary>
    internal int FirstStep;
    /// <summary>Place in the list of its layer.</summary>
    internal int ListIndex;
    internal int ListedLayer;
    /// <summary>Where the last step left it; none when it was just switched on.</summary>
    internal Vector2? LastCenter;
    /// <summary>Where its sweep in this step begins: its last position, or the wall it has just met.</summary>
    internal Vector2 SweepStart;
    internal Vector2 Displacement;
    /// <summary>The wall it met in this step.</summary>
    internal Vector2? TurnedAt;

    /// <summary>The list of its layer does not know its pose yet.</summary>
    internal bool BoundsStale { get => listedMoves != Node.Moves; set => listedMoves = value ? -1 : Node.Moves; }
    internal bool IsStatic => kind == ColliderKind.Solid && Body is null;

    internal ref readonly Outline Outline {
        get {
            if (outlineMoves != Node.Moves) {
                outline = ComputeOutline(Node.ToWorld(center), Node.Rotation, Node.Scale);
                outlineMoves = Node.Moves;
            }
            return ref outline;
        }
    }

    private protected abstract Outline ComputeOutline(Vector3 middle, Quaternion rotation, Vector3 scale);

    private protected void Resized() => outlineMoves = listedMoves = -1;

    protected internal override void OnEnabled() => Physics.Join(this);
    protected internal override void OnDisabled() => Physics.Leave(this);
}
