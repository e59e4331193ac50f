namespace Lanternwood.Game;

/// <summary>A bolt between two places, broken anew in every frame.</summary>
public sealed class UVChainLightning : Component {
    /// <summary>The smallest break, and the largest.</summary>
    public float detail = 1, displacement = 15;
    /// <summary>Added to the height of both ends.</summary>
    public float yOffset;
    [Hidden] public Node? target, start;
    /// <summary>Ends that are nobody's place.</summary>
    [Hidden] public Vector3? targetPot, startPos;

    private Line line = null!;

    protected override void OnCreated() => line = Node.GetOrAdd<Line>();

    protected override void OnEnabled() {
        target = start = null;
        targetPot = startPos = null;
        line.Points.Clear();
    }

    protected override void OnFrame() {
        if (Time.Scale == 0) return;
        var up = new Vector3(0, yOffset, 0);
        var to = target.Alive() ? target.Position + up : targetPot is { } place ? place + up : Vector3.Zero;
        if (start.Alive()) startPos = start.Position + up;
        line.Points.Clear();
        Break(startPos ?? Vector3.Zero, to, displacement);
        line.Points.Add(to);
    }

    private void Break(Vector3 from, Vector3 to, float most) {
        if (most < detail) {
            line.Points.Add(from);
            return;
        }
        var middle = (from + to) / 2 + new Vector3(Aside(), Aside(), Aside());
        Break(from, middle, most / 2);
        Break(middle, to, most / 2);

        float Aside() => (Rng.Looks.Value() - 0.5f) * most;
    }
}
