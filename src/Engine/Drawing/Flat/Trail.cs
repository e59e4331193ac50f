namespace Lanternwood.Engine;

/// <summary>What a moving node leaves behind for a while. Its band starts at the node.</summary>
public sealed class Trail() : BandView(startWidth: 0.5f, endWidth: 0, endColor: new(1, 1, 1, 0)), IEffect {
    private readonly record struct Mark(Vector3 Place, float Born);

    private Mark[] marks = new Mark[16];
    private int first, count;

    /// <summary>A new point comes when the node is this far from the last.</summary>
    [Authored] public float MinDistance = 0.1f;
    /// <summary>Seconds that a point lives.</summary>
    [Authored] public float Lifetime = 0.4f;
    /// <summary>Off: no new points, the old ones fade.</summary>
    [Authored] public bool Leaves = true;

    /// <summary>Living points.</summary>
    public int Count => count;
    /// <summary>The oldest first.</summary>
    public Vector3 this[int index] => marks[(first + index) % marks.Length].Place;

    public void Clear() => count = 0;

    protected internal override void OnEnabled() => Effects.Add(this);
    protected internal override void OnDisabled() {
        Effects.Remove(this);
        Clear();
    }

    void IEffect.Tick(float delta) {
        while (count > 0 && Time.Now - marks[first].Born >= Lifetime) {
            first = (first + 1) % marks.Length;
            count--;
        }
        var place = Node.Position;
        if (!Leaves || (count > 0 && Vector3.DistanceSquared(this[count - 1], place) < MinDistance * MinDistance)) return;
        if (count == marks.Length) {
            var more = new Mark[count * 2];
            for (int i = 0; i < count; i++) more[i] = marks[(first + i) % count];
            marks = more;
            first = 0;
        }
        marks[(first + count++) % marks.Length] = new(place, Time.Now);
    }

    internal override void Draw(FlatBatch batch, Vector3 shift) {
        if (count == 0) return;
        var band = batch.Band;
        band.Clear();
        // From the node back to the oldest point, which has faded by age.
        if (Leaves) Add(Node.Position + shift, 0);
        for (int i = count - 1; i >= 0; i--) {
            var mark = marks[(first + i) % marks.Length];
            float age = Time.Now - mark.Born;
            // Between steps the node is seen where it was a step ago, behind its newest points.
            if (Leaves && shift != default && age < Time.StepLength) continue;
            Add(mark.Place, age / Lifetime);
        }
        if (band.Count > 1) batch.DrawBand(closed: false, Halo, dash: 0, offset: 0);

        void Add(Vector3 place, float age) => band.Add(new(place, Width.At(age) * WidthScale, Colors.At(age) * Material.Color, 0));
    }
}
