namespace Lanternwood.Engine;

/// <summary>
/// Walks its node's <see cref="Body"/> to a destination, the shortest way round blocked cells of the <see cref="NavGrid"/>.
/// It rests while code or an impulse moves the body, and goes on from wherever that ended.
/// </summary>
public sealed class Agent : Component {
    [Authored] public float Speed = 3.5f;
    /// <summary>Degrees a second.</summary>
    [Authored] public float AngularSpeed = 120;
    [Authored] public float Acceleration = 8;
    [Authored] public float Radius = 0.5f;
    [Authored] public float Height = 2;
    [Authored] public float StoppingDistance;
    [Authored] public bool Stopped;

    private Vector3? destination;
    private float currentSpeed;
    private Vector2 corner;
    private int plannedFrom = -1, plannedTo = -1, plannedChanges = -1;
    private bool hasLineOfSight;

    /// <summary>Where it goes; its own place while it has no goal.</summary>
    [Authored]
    public Vector3 Destination {
        get => destination ?? Node.Position;
        set => destination = value;
    }

    /// <summary>Whether it stands in the room's grid at all.</summary>
    public bool OnGrid => NavGrid.CellAt(FloorPosition) >= 0;

    private Vector2 FloorPosition => new(Node.Position.X, Node.Position.Z);

    /// <summary>Puts it somewhere else, without a goal.</summary>
    public void Warp(Vector3 position) {
        Node.Position = position;
        destination = null;
    }

    protected internal override void OnEnabled() => Body.Match(Node);
    protected internal override void OnDisabled() => Body.Match(Node);

    /// <summary>Turns the node towards its heading and returns the displacement of this step.</summary>
    internal Vector2 Advance(Vector2 position) {
        if (Stopped || destination is not { } target) {
            currentSpeed = 0;
            return default;
        }
        var goal = new Vector2(target.X, target.Z);
        Plan(position, ref goal);
        var toCorner = corner - position;
        float length = toCorner.Length();
        float remaining = corner == goal ? length - StoppingDistance : length;
        if (remaining < 1e-3f) {
            currentSpeed = 0;
            return default;
        }
        currentSpeed = Space.Towards(currentSpeed, Speed, Acceleration * Time.StepLength);
        var direction = toCorner / length;
        if (Space.LookRotation(new(direction.X, 0, direction.Y)) is { } turn)
            Node.Rotation = Space.Towards(Node.Rotation, turn, AngularSpeed * Time.StepLength);
        return direction * MathF.Min(currentSpeed * Time.StepLength, remaining);
    }

    /// <summary>Chooses the corner to head for, and the nearest goal that can be reached.</summary>
    private void Plan(Vector2 position, ref Vector2 goal) {
        int from = NavGrid.Nearest(position);
        // Without a grid it walks straight.
        if (from < 0) {
            corner = goal;
            return;
        }
        int to = NavGrid.Nearest(goal, from);
        if (to != NavGrid.CellAt(goal)) goal = NavGrid.Middle(to);
        bool arrived = Vector2.DistanceSquared(position, corner) < 0.01f;
        if (from != plannedFrom || to != plannedTo || NavGrid.Changes != plannedChanges || (arrived && !hasLineOfSight)) {
            (plannedFrom, plannedTo, plannedChanges) = (from, to, NavGrid.Changes);
            hasLineOfSight = from == to || NavGrid.IsClear(position, goal, Radius);
            if (!hasLineOfSight) corner = FarthestCorner(position, from, to);
        }
        if (hasLineOfSight) corner = goal;
    }

    /// <summary>String pulling: the last cell of the path that it can reach in a straight line.</summary>
    private Vector2 FarthestCorner(Vector2 position, int from, int to) {
        int cell = NavGrid.Next(from, to);
        while (cell != to) {
            int next = NavGrid.Next(cell, to);
            if (next == cell || !NavGrid.IsClear(position, NavGrid.Middle(next), Radius)) break;
            cell = next;
        }
        return NavGrid.Middle(cell);
    }
}
