namespace Lanternwood.Game;

/// <summary>A bolt between two things or places, drawn anew each frame.</summary>
public sealed class UVChainLightning : Component {
    /// <summary>Bends smaller than this are not drawn.</summary>
    [Authored] public float detail = 0.5f;
    /// <summary>Farthest that its middle strays.</summary>
    [Authored] public float displacement = 3;
    public Node? start, target;
    public Vector3? startPos, targetPot;
    [Authored] public float yOffset;

    private Line line = null!;
    private float templateOffset;

    protected override void OnCreated() {
        line = Node.GetOrAdd<Line>();
        templateOffset = yOffset;
    }

    protected override void OnEnabled() {
        start = target = null;
        startPos = targetPot = null;
        yOffset = templateOffset;
        line.Points.Clear();
    }

    public void Join(Node start, Node target) {
        (this.start, this.target) = (start, target);
        FollowThem();
    }

    /// <summary>One of them may be gone before the bolt is, or hidden and already where it will surface: no bolt leads there.</summary>
    private void FollowThem() {
        if (start is { ActiveInTree: true }) startPos = start.Position + Vector3.UnitY * yOffset;
        if (target is { ActiveInTree: true }) targetPot = target.Position;
    }

    protected override void OnFrame() {
        if (Time.Scale == 0) return;
        FollowThem();
        if (startPos is not { } from || targetPot is not { } to) return;
        to.Y += yOffset;
        line.Points.Clear();
        Bend(from, to, displacement);
        line.Points.Add(to);
    }

    /// <summary>Midpoint displacement.</summary>
    private void Bend(Vector3 from, Vector3 to, float amplitude) {
        if (amplitude < detail) {
            line.Points.Add(from);
            return;
        }
        var middle = (from + to) / 2 + new Vector3(Stray(), Stray(), Stray());
        Bend(from, middle, amplitude / 2);
        Bend(middle, to, amplitude / 2);

        float Stray() => Rng.Looks.Range(-amplitude / 2, amplitude / 2);
    }
}
