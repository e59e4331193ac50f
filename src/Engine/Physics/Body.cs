namespace Lanternwood.Engine;

/// <summary>
/// Makes its node a mover. Code moves it by writing positions; otherwise its velocity does, otherwise an <see cref="Engine.Agent"/>.
/// Its solid collider stops at the room's solids, slides along them, and shares overlaps with other bodies by mass.
/// Physics turns nothing, and changes the height only where it is free.
/// </summary>
public sealed class Body : Component {
    /// <summary>A longer move in one step is a teleport: nothing is hit along it.</summary>
    internal const float LongestMove = 1.001f;
    /// <summary>Walls stop twice as much, because moves add up: a hero may be flung while he hops or sprints.</summary>
    private const float LongestSlide = 2 * LongestMove;

    private const float Skin = 0.002f, Slack = 1e-4f, MaxPushOut = 0.5f;
    // How far other bodies may push it in a step and still find every wall.
    private const float WallSearchMargin = 1.5f;
    /// <summary>As wide as half a room: who knows only the nearest walls goes back and forth in a lake.</summary>
    private const float LakeSearchMargin = 12;
    /// <summary>
    /// For so many steps after its solid collider came back it is pushed off others of its layer bit by bit: at once, enemies that land on
    /// one place would be seen to burst apart. Long enough for five of them.
    /// </summary>
    private const int LandingSteps = 30;
    /// <summary>In each of a step's rounds.</summary>
    private const float LandingPush = 0.05f;

    /// <summary>0: nothing pushes it.</summary>
    [Authored] public float Mass = 1;
    /// <summary>Only code moves it.</summary>
    [Authored] public bool Kinematic;
    /// <summary>For lobs: velocity and force move it up and down, and nowhere else.</summary>
    [Authored] public bool FreeHeight;
    [Authored] public Vector3 Velocity;
    /// <summary>Pulls all the time, also after <see cref="Stop"/>.</summary>
    [Authored] public Vector3 Force;

    private readonly List<Collider> walls = [];
    private bool placed;
    private Vector3 last, previous;
    private Quaternion lastRotation, previousRotation;
    private float rise;
    private Vector2 start;
    private int landingStepsLeft;

    /// <summary>The pose one step ago, for drawing between steps.</summary>
    public Vector3 PreviousPosition => placed ? previous : Node.Position;
    public Quaternion PreviousRotation => placed ? previousRotation : Node.Rotation;

    internal Collider? Solid { get; private set; }
    internal Outline Shape;
    internal float Reach { get; private set; }
    internal float InverseMass => Mass > 0 && !Kinematic ? 1 / Mass : 0;
    private Agent? agent;

    /// <summary>An impulse: changes the velocity at once.</summary>
    public void Push(Vector3 impulse) => Velocity += impulse * InverseMass;

    public void Stop() => Velocity = Vector3.Zero;

    /// <summary>After a bounce: its next move is seen to begin here, not where it would have flown to.</summary>
    public void GoOnFromHere() => (last, lastRotation) = (Node.Position, Node.Rotation);

    protected internal override void OnEnabled() {
        placed = false;
        Physics.Bodies.Add(this);
        Match(Node);
    }

    protected internal override void OnDisabled() {
        Physics.Bodies.Remove(this);
        Match(Node);
    }

    /// <summary>Lets the body, colliders and agent of a node know each other.</summary>
    internal static void Match(Node node) {
        Body? body = null;
        foreach (var part in node.ComponentList) {
            if (part is Body { Active: true } found) {
                body = found;
                break;
            }
        }
        if (body is not null) {
            body.Solid = null;
            body.agent = null;
        }
        foreach (var part in node.ComponentList) {
            if (part is Collider collider) {
                collider.Body = body;
                if (body is not null && collider is { Active: true, Kind: ColliderKind.Solid }) body.Solid ??= collider;
            }
            else if (body is not null && part is Agent { Active: true } agent) body.agent = agent;
        }
    }

    internal void Start() {
        if (placed) return;
        placed = true;
        last = previous = Node.Position;
        lastRotation = previousRotation = Node.Rotation;
    }

    /// <summary>Moves it by the first that applies: a position written by code, its velocity, its agent.</summary>
    internal void Move() {
        var now = Node.Position;
        Start();
        previous = last;
        previousRotation = lastRotation;
        var written = new Vector2(now.X - last.X, now.Z - last.Z);
        Vector3 acceleration = Force * InverseMass;
        Vector3 ballistic = Velocity * Time.StepLength + acceleration * (Time.StepLength * Time.StepLength / 2);
        Velocity += acceleration * Time.StepLength;
        rise = FreeHeight && !Kinematic ? ballistic.Y : 0;
        if (Solid is null) {
            Shape = default;
            Shape.Center = new(now.X, now.Z);
        }
        else Shape = Solid.Outline;
        start = Shape.Center;

        bool byCode = written.LengthSquared() > 1e-12f;
        Vector2 displacement = default;
        if (byCode) {
            if (Solid is null || written.LengthSquared() > LongestSlide * LongestSlide) written = default;
            displacement = written;
            Shape.Center -= written;
        }
        else if (!FreeHeight && InverseMass > 0 && (ballistic.X != 0 || ballistic.Z != 0)) displacement = new(ballistic.X, ballistic.Z);
        else if (agent is not null) displacement = agent.Advance(new(now.X, now.Z));

        if (Solid is null) {
            landingStepsLeft = LandingSteps;
            Shape.Center += displacement;
            return;
        }
        if (landingStepsLeft > 0) landingStepsLeft--;
        Reach = Shape.HalfSize.Length() + Shape.Radius;
        FindWalls(displacement);
        Slide(displacement);
    }

    private void FindWalls(Vector2 displacement, float margin = WallSearchMargin) {
        walls.Clear();
        Physics.Find(Area.Between(Shape.Center, Shape.Center + displacement).Grow(Reach + margin), Layers.Partners(Node.Layer), walls);
        int kept = 0;
        for (int i = 0; i < walls.Count; i++)
            if (walls[i].IsStatic && Shape.OverlapsInHeight(walls[i].Outline) && !Carries(walls[i].Node)) walls[kept++] = walls[i];
        walls.RemoveRange(kept, walls.Count - kept);
    }

    private bool Carries(Node? node) {
        for (; node is not null; node = node.Parent) {
            if (node == Node) return true;
        }
        return false;
    }

    /// <summary>Collide and slide: moves up to a wall, then along it.</summary>
    private void Slide(Vector2 displacement) {
        Vector2 before = default;
        for (int i = 0; i < 4 && displacement.LengthSquared() > 1e-12f; i++) {
            float free = 1;
            Vector2 normal = default;
            foreach (var wall in walls)
                if (Shape.Sweep(displacement, wall.Outline, Skin, out float open, out var side) && open < free) {
                    free = open;
                    normal = side;
                }
            Shape.Center += displacement * free;
            if (free == 1) return;
            CancelVelocityInto(normal);
            displacement *= 1 - free;
            displacement -= normal * Vector2.Dot(displacement, normal);
            // What leads from one wall back into the other is a corner.
            if (Vector2.Dot(displacement, before) < 0) return;
            before = normal;
        }
    }

    /// <summary>Takes away the velocity against a surface.</summary>
    private void CancelVelocityInto(Vector2 normal) {
        float against = Velocity.X * normal.X + Velocity.Z * normal.Y;
        if (against < 0) Velocity -= new Vector3(normal.X, 0, normal.Y) * against;
    }

    /// <summary>Separates two overlapping bodies by inverse mass; if a wall stops one, the other moves the rest.</summary>
    internal static bool Separate(Body a, Body b) {
        float totalInverseMass = a.InverseMass + b.InverseMass;
        float reach = a.Reach + b.Reach;
        if (totalInverseMass == 0 || Vector2.DistanceSquared(a.Shape.Center, b.Shape.Center) > reach * reach) return false;
        if (!Layers.Meet(a.Node.Layer, b.Node.Layer) || !a.Shape.OverlapsInHeight(b.Shape)) return false;
        float depth = -a.Shape.SignedDistance(b.Shape, out var normal);
        if (depth <= Slack) return false;
        if (a.Node.Layer == b.Node.Layer && a.landingStepsLeft + b.landingStepsLeft > 0) depth = MathF.Min(depth, LandingPush);
        a.CancelVelocityInto(normal);
        b.CancelVelocityInto(-normal);
        float remaining = depth - a.PushAside(normal, depth * a.InverseMass / totalInverseMass);
        remaining -= b.PushAside(-normal, remaining);
        if (remaining > Slack) a.PushAside(normal, remaining);
        return true;
    }

    private float PushAside(Vector2 direction, float length) {
        if (InverseMass == 0 || length <= 0) return 0;
        var from = Shape.Center;
        Slide(direction * length);
        return Vector2.Dot(Shape.Center - from, direction);
    }

    /// <summary>Depenetration: pushes it out of the walls it overlaps, by the shortest distance.</summary>
    internal void LeaveWalls() {
        float remaining = InverseMass > 0 ? MaxPushOut : 0;
        for (int i = 0; i < 8 && remaining > 0; i++) {
            float depth = Slack;
            Vector2 direction = default;
            Collider? deepest = null;
            foreach (var wall in walls) {
                float into = -Shape.SignedDistance(wall.Outline, out var normal);
                if (into > depth) {
                    depth = into;
                    direction = normal;
                    deepest = wall;
                }
            }
            if (deepest is null) return;
            // Between boxes side by side the nearest face may lead into the next box.
            if (deepest.Outline.SignedDistance(Shape.Center, out _) < 0) {
                FindWalls(default, LakeSearchMargin);
                (direction, depth) = ShortestExit(deepest.Outline);
            }
            // In a gap too narrow for it, it stands in the middle, or it would tremble from side to side.
            else depth = MathF.Min(depth, (depth + RoomTowards(direction)) / 2);
            CancelVelocityInto(direction);
            depth = MathF.Min(depth + Skin, remaining);
            Shape.Center += direction * depth;
            remaining -= depth;
        }
    }

    /// <summary>How far it is to the walls on that side, negative in one.</summary>
    private float RoomTowards(Vector2 direction) {
        float room = float.PositiveInfinity;
        foreach (var wall in walls) {
            float gap = Shape.SignedDistance(wall.Outline, out var normal);
            if (Vector2.Dot(normal, direction) < -0.5f) room = MathF.Min(room, gap);
        }
        return room;
    }

    private (Vector2 Direction, float Length) ShortestExit(in Outline from) {
        (Vector2 Direction, float Length) best = (default, float.MaxValue);
        for (int i = 0; i < 4; i++) {
            var direction = i switch { 0 => from.AxisX, 1 => -from.AxisX, 2 => from.AxisY, _ => -from.AxisY };
            float length = 0;
            var probe = Shape;
            for (int j = 0; j < walls.Count; j++) {
                ref readonly var wall = ref walls[j].Outline;
                if (probe.SignedDistance(wall, out _) >= -Slack) continue;
                length += Vector2.Dot(wall.Center - probe.Center, direction) + wall.Reach(direction) + probe.Reach(direction);
                probe.Center = Shape.Center + direction * length;
                j = -1;
            }
            if (length < best.Length) best = (direction, length);
        }
        return best;
    }

    /// <summary>Writes back what physics changed.</summary>
    internal void Settle() {
        var shift = Shape.Center - start;
        if (shift != Vector2.Zero || rise != 0) Node.Position += new Vector3(shift.X, rise, shift.Y);
        last = Node.Position;
        lastRotation = Node.Rotation;
    }
}
