namespace Lanternwood.Engine;

/// <summary>Throws a property to and fro about its value and leaves it there.</summary>
internal sealed class ShakeJob : TweenJob {
    public Node Owner = null!;
    public Property Property = null!;
    public Vector3 Strength;
    /// <summary>Swings a second.</summary>
    public float Vibrato;
    /// <summary>Degrees by which a swing may miss the way straight back.</summary>
    public float Randomness;
    public bool Fades, Snaps;

    private Vector4 rest;
    private Vector3 last, next, applied;
    private float heading;
    private int swing, swings;

    protected override bool Pointless => Owner.Gone || base.Pointless;

    protected override void Begin() {
        rest = Property.Get(Owner);
        swings = double.IsPositiveInfinity(Duration) ? int.MaxValue : Math.Max(2, (int)(Vibrato * Duration));
        heading = Rng.Looks.Range(0, 360);
        swing = -1;
        next = Vector3.Zero;
    }

    protected override void Show(int turn, double at, float value) {
        double phase = swings == int.MaxValue ? at * Vibrato : at / Duration * swings;
        int now = (int)phase;
        if (Duration <= 0 || (now >= swings && swings != int.MaxValue)) { TakeBack(); return; }
        if (now < swing) swing = now - 1;
        while (swing < now) Swing();
        var offset = Vector3.Lerp(last, next, Ease.InOutSine.At((float)(phase - now)));
        if (Snaps) offset = new(Space.Round(offset.X), Space.Round(offset.Y), Space.Round(offset.Z));
        Apply(offset);
    }

    /// <summary>Only ever adds, so that two shakes at once, or a shake of something that moves, leave no trace.</summary>
    private void Apply(Vector3 offset) {
        Property.Set(Owner, Property.Get(Owner) + new Vector4(offset - applied, 0));
        applied = offset;
    }

    private void Swing() {
        swing++;
        last = next;
        heading += 180 + Rng.Looks.Range(-Randomness, Randomness);
        float tilt = Strength.Z == 0 ? 0 : Rng.Looks.Range(-Randomness, Randomness);
        var way = Vector3.Transform(Vector3.UnitX, Space.Turn(0, tilt, heading));
        next = swing == swings - 1 ? Vector3.Zero : way * Strength * (Fades ? 1 - (float)(swing + 1) / swings : 1);
    }

    protected override void TakeBack() {
        if (applied == Vector3.Zero || Owner.Gone) return;
        Apply(Vector3.Zero);
        // The noise of the sums.
        if (Vector4.Distance(Property.Get(Owner), rest) < 1e-4f) Property.Set(Owner, rest);
    }

    public override void Clear() {
        base.Clear();
        Owner = null!;
        applied = Vector3.Zero;
    }

    public override void Free() => Pool<ShakeJob>.Return(this);
}
