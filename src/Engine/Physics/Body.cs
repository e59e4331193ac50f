namespace Lanternwood.Engine;

/// <summary>
/// Makes its node a mover. Code moves it by writing positions; otherwise its velocity does, otherwise an <see cref="Engine.Agent"/>.
/// Its solid collider stops at the room's solids, slides along them, and shares overlaps with other bodies by mass.
/// Physics turns nothing, and changes the height only where it is free.
/// </summary>
public sealed class Body : Component {
    /// <summary>A longer way in one step is a placement: nothing on it counts.</summary>
    internal const float LongestMove = 1.001f;

    private const float Skin = 0.002f, Slack = 1e-4f, MostPushOut = 0.5f;
    // How far other bodies may push it in a step and still find every wall.
    private const float Sight = 1.5f;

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

    /// <summary>The pose one step ago, for drawing between steps.</summary>
    public Vector3 PreviousPosition => placed ? previous : Node.Position;
    public Quaternion PreviousRotation => placed ? previousRotation : Node.Rotation;

    internal Collider? Solid { get; private set; }
    internal Outline Shape;
    internal float Reach { get; private set; }
    internal float Lightness => Mass > 0 && !Kinematic ? 1 / Mass : 0;
    private Agent? agent;

    /// <summary>An impulse: changes the velocity at once.</summary>
    public void Push(Vector3 impulse) => Velocity += impulse * Lightness;

    public void Stop() => Velocity = Vector3.Zero;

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

    /// <summary>Moves it by the one mover that has its turn.</summary>
    internal void Move() {
        var now = Node.Position;
        Start();
        previous = last;
        previousRotation = lastRotation;
        var written = new Vector2(now.X - last.X, now.Z - last.Z);
        Vector3 pull = Force * Lightness;
        Vector3 fall = Velocity * Time.StepLength + pull * (Time.StepLength * Time.StepLength / 2);
        Velocity += pull * Time.StepLength;
        rise = FreeHeight && !Kinematic ? fall.Y : 0;
        if (Solid is null) {
            Shape = default;
            Shape.Center = new(now.X, now.Z);
        }
        else Shape = Solid.Outline;
        start = Shape.Center;

        bool byCode = written.LengthSquared() > 1e-12f;
        Vector2 way = default;
        if (byCode) {
            if (Solid is null || written.LengthSquared() > LongestMove * LongestMove) written = default;
            way = written;
            Shape.Center -= written;
        }
        else if (!FreeHeight && Lightness > 0 && (fall.X != 0 || fall.Z != 0)) way = new(fall.X, fall.Z);
        else if (agent is not null) way = agent.Advance(new(now.X, now.Z));

        if (Solid is null) {
            Shape.Center += way;
            return;
        }
        Reach = Shape.Half.Length() + Shape.Radius;
        FindWalls(way);
        Slide(way);
    }

    private void FindWalls(Vector2 way) {
        walls.Clear();
        Physics.Find(Area.Between(Shape.Center, Shape.Center + way).Grow(Reach + Sight), Layers.Partners(Node.Layer), walls);
        int kept = 0;
        for (int i = 0; i < walls.Count; i++)
            if (walls[i].Unmoving && Shape.LevelWith(walls[i].Outline) && !Carries(walls[i].Node)) walls[kept++] = walls[i];
        walls.RemoveRange(kept, walls.Count - kept);
    }

    private bool Carries(Node? node) {
        for (; node is not null; node = node.Parent) {
            if (node == Node) return true;
        }
        return false;
    }

    /// <summary>Goes until a wall, and on along it.</summary>
    private void Slide(Vector2 way) {
        Vector2 before = default;
        for (int i = 0; i < 4 && way.LengthSquared() > 1e-12f; i++) {
            float free = 1;
            Vector2 normal = default;
            foreach (var wall in walls)
                if (Shape.Sweep(way, wall.Outline, Skin, out float open, out var side) && open < free) {
                    free = open;
                    normal = side;
                }
            Shape.Center += way * free;
            if (free == 1) return;
            Brake(normal);
            way *= 1 - free;
            way -= normal * Vector2.Dot(way, normal);
            // What leads from one wall back into the other is a corner.
            if (Vector2.Dot(way, before) < 0) return;
            before = normal;
        }
    }

    /// <summary>Takes away the velocity against a surface.</summary>
    private void Brake(Vector2 normal) {
        float against = Velocity.X * normal.X + Velocity.Z * normal.Y;
        if (against < 0) Velocity -= new Vector3(normal.X, 0, normal.Y) * against;
    }

    /// <summary>Ends an overlap of two bodies; what a wall keeps one from giving way, the other gives.</summary>
    internal static bool Separate(Body a, Body b) {
        float light = a.Lightness + b.Lightness;
        float reach = a.Reach + b.Reach;
        if (light == 0 || Vector2.DistanceSquared(a.Shape.Center, b.Shape.Center) > reach * reach) return false;
        if (!Layers.Meet(a.Node.Layer, b.Node.Layer) || !a.Shape.LevelWith(b.Shape)) return false;
        float depth = -a.Shape.Gap(b.Shape, out var normal);
        if (depth <= Slack) return false;
        a.Brake(normal);
        b.Brake(-normal);
        float left = depth - a.GiveWay(normal, depth * a.Lightness / light);
        left -= b.GiveWay(-normal, left);
        if (left > Slack) a.GiveWay(normal, left);
        return true;
    }

    private float GiveWay(Vector2 way, float length) {
        if (Lightness == 0 || length <= 0) return 0;
        var from = Shape.Center;
        Slide(way * length);
        return Vector2.Dot(Shape.Center - from, way);
    }

    /// <summary>Out of the walls it stands in, the shortest way.</summary>
    internal void LeaveWalls() {
        float left = Lightness > 0 ? MostPushOut : 0;
        for (int i = 0; i < 8 && left > 0; i++) {
            float depth = Slack;
            Vector2 way = default;
            Collider? deepest = null;
            foreach (var wall in walls) {
                float into = -Shape.Gap(wall.Outline, out var normal);
                if (into > depth) {
                    depth = into;
                    way = normal;
                    deepest = wall;
                }
            }
            if (deepest is null) return;
            // Between boxes side by side the nearest face may lead into the next box.
            if (deepest.Outline.Gap(Shape.Center, out _) < 0) (way, depth) = WayOut(deepest.Outline);
            Brake(way);
            depth = MathF.Min(depth + Skin, left);
            Shape.Center += way * depth;
            left -= depth;
        }
    }

    private (Vector2 Way, float Length) WayOut(in Outline from) {
        (Vector2 Way, float Length) best = (default, float.MaxValue);
        for (int i = 0; i < 4; i++) {
            var way = i switch { 0 => from.Along, 1 => -from.Along, 2 => from.Across, _ => -from.Across };
            float length = 0;
            var probe = Shape;
            for (int j = 0; j < walls.Count; j++) {
                ref readonly var wall = ref walls[j].Outline;
                if (probe.Gap(wall, out _) >= -Slack) continue;
                length += Vector2.Dot(wall.Center - probe.Center, way) + wall.Reach(way) + probe.Reach(way);
                probe.Center = Shape.Center + way * length;
                j = -1;
            }
            if (length < best.Length) best = (way, length);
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
