namespace Lanternwood.Game;

// Positions, casts and lines. The game is played on the floor, so most of this is flat.
public static partial class ExTools {
    private const float PathHeight = 2, AimLength = 100;
    private const string PointLineName = "LineNormal";

    private static readonly (int X, int Y)[] eightDirections = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

    /// <summary>What the last path cast found; the next one uses it again.</summary>
    public static readonly List<Collider> colliders = [];

    public static Vector3 GetPos(Node self, float y) => self.Position.Flat(y);
    public static Vector3 GetPos(Vector3 self, float y) => self.Flat(y);

    /// <summary>Heading on the floor in degrees, 0 up to 360.</summary>
    public static float GetAngle(Node self, Node target) =>
        Space.LookRotation((target.Position - self.Position).Flat()) is { } turn ? Space.Euler(turn).Y : 0;

    /// <summary>The step on the map for a heading; (100, 100) for one that is none.</summary>
    public static Vector2 GetMapCoordinateOffsetByAngle(float angle) {
        if (angle is not (>= 0 and < 360)) return new(100, 100);
        var (x, y) = eightDirections[(int)(angle / 45)];
        return new(x, y);
    }

    public static void DestroyPhy(Body rig) => rig.Stop();

    /// <summary>Everything in a fan of <paramref name="precision"/> + 1 rays, each collider once.</summary>
    public static List<Collider> SectorRayCast(int precision, uint mask, Vector3 pot, Quaternion rotate, float castRange, float length) {
        var found = new List<Collider>();
        if (precision > 0) Physics.Fan(pot, rotate, castRange, precision, length, mask, found);
        return found;
    }

    /// <summary>Everything that a line touches, at the height of fighters. None for a line without length.</summary>
    public static List<Collider>? PathRay(Line line, uint layerMask) {
        var points = line.Points;
        if (points.Count < 2) return null;
        colliders.Clear();
        for (int start = 0; start < points.Count - 1;) {
            int end = EndOfStraight(points, start);
            DrawRays(points[start].Flat(PathHeight), points[end].Flat(PathHeight), line.StartWidth, 3, layerMask);
            start = end;
        }
        return colliders;
    }

    /// <summary>The index of the point at which a path next bends or ends.</summary>
    public static int EndOfStraight(List<Vector3> points, int start) {
        var direction = Space.Normalize(points[start + 1] - points[start]);
        int end = start + 1;
        while (end < points.Count - 1 && Vector3.DistanceSquared(Space.Normalize(points[end + 1] - points[end]), direction) < 1e-10f) end++;
        return end;
    }

    /// <summary>Adds the first hit of each of several rays side by side.</summary>
    public static List<Collider> DrawRays(Vector3 beginPot, Vector3 endPot, float width, int precision, uint layerMask) {
        var direction = endPot - beginPot;
        var side = Vector3.Transform(Space.Normalize(direction), Space.Yaw(90)) * (width / (precision - 1));
        for (int i = 0; i < (precision + 1) / 2; i++) {
            Cast(beginPot + side * i);
            Cast(beginPot - side * i);
        }
        return colliders;

        void Cast(Vector3 from) {
            if (Physics.Ray(from, direction, direction.Length(), layerMask, out var hit, inside: true) && !colliders.Contains(hit.Collider))
                colliders.Add(hit.Collider);
        }
    }

    /// <summary>A new aiming line to whatever stands before the object; none if nothing does.</summary>
    public static Line? DrawLine(Node self, float offset, float lineWidth, uint layMask) {
        if (!Physics.Ray(self.Position.Flat(0.1f), self.Forward + new Vector3(0, offset, 0), AimLength, layMask, out var hit)) return null;
        int number = 0;
        while (self.Find("Line" + number) is not null) number++;
        return new Node("Line" + number, self).Add<Line>(line => {
            line.Points = [self.Position.Flat(lineWidth), hit.Node.Position.Flat(1.1f)];
            line.StartWidth = line.EndWidth = lineWidth;
            line.Colors = new((0, new(1, 0, 0, 110 / 255f)), (0.96f, new(1, 0, 0, 150 / 255f)), (1, new(1, 0, 0, 30 / 255f)));
            line.SortingLayer = "Linear";
            if (GameManager.instance is { lrs: [var material, ..] }) line.Material = material;
        });
    }

    /// <summary>Aims a line anew, with a number of bounces off what it meets.</summary>
    public static void UpdateLine(Node self, Line lr, int catapult, float offset, uint layMask) {
        lr.Node.Active = true;
        UpdateLine(lr, [self.Position.Flat(lr.EndWidth)], Vector3.Transform(Vector3.UnitZ, self.Rotation * Space.Yaw(offset)), catapult, layMask);
    }

    /// <summary>Adds a point for each hit. A line that meets nothing more keeps what it had.</summary>
    public static void UpdateLine(Line lr, List<Vector3> pots, Vector3 lookAt, int catapult, uint layMask) {
        while (pots.Count < catapult + 2 && Physics.Ray(pots[^1].Flat(0.5f), lookAt.Flat(), AimLength, layMask, out var hit)) {
            pots.Add(hit.Point.Flat(lr.EndWidth));
            lr.Points = pots;
            lookAt = Space.Reflect(pots[^1] - pots[^2], hit.Normal);
        }
    }

    /// <summary>Draws a plain line through points, always the same one of the object.</summary>
    public static void DrawLine(Node self, List<Vector3> pots) {
        var line = self.Find(PointLineName)?.Get<Line>() ?? new Node(PointLineName, self).Add<Line>(static l => l.StartWidth = l.EndWidth = 0.2f);
        line.Points = pots;
    }

    /// <summary>Merges the static meshes below an object into one for each layer and material: a room's floor is hundreds of tiles.</summary>
    public static void CombineMeshByLayer(Node self, uint layMask) {
        var views = self.GetAllBelow<MeshView>(true)
            .Where(v => v.Enabled && v.Mesh is not null && v.Node.Active && v.Node.Parent is null or { Active: true } &&
                (layMask >> v.Node.Layer & 1) != 0);
        var groups = views.GroupBy(static v => (v.Node.Layer, Material: v.Material.Name.Length > 0 ? v.Material.Name : v.Material.Kind)).ToList();
        foreach (var group in groups) {
            string layer = Layers.NameOf(group.Key.Layer);
            var holder = self.Find(layer) ?? InWorld(new Node(layer, self) { Layer = group.Key.Layer });
            var merged = InWorld(new Node($"{layer}_{group.Key.Material}", holder) { Layer = group.Key.Layer });
            var first = group.First();
            merged.Add<MeshView>(view => {
                view.Mesh = Mesh.Merge(group.Select(static v => (v.Mesh!, v.Node.World)));
                view.Material = first.Material;
                view.CastsShadow = first.CastsShadow;
                view.Outlined = first.Outlined;
            });
            foreach (var view in group) view.Destroy();
        }

        // The merged vertices are in world space already: a scaled room must not scale them again.
        static Node InWorld(Node node) {
            node.WorldPose = new(Vector3.Zero, Quaternion.Identity, Vector3.One);
            return node;
        }
    }
}
