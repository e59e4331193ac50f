namespace Lanternwood.Engine;

/// <summary>Shakes a property about its value and restores that value at the end.</summary>
internal sealed class ShakeJob : TweenJob {
    public Node Owner = null!;
    public Property Property = null!;
    public Vector3 Strength;
    /// <summary>Swings a second.</summary>
    public float Vibrato;
    /// <summary>Degrees by which a swing may deviate from the opposite direction, on each axis.</summary>
    public float Randomness;
    public bool Fades, Snaps;

    private Vector4 rest;
    private Vector3 last, next, side;
    private bool shaking;
    private int swing, swings;

    protected override bool IsOrphaned => Owner.Gone || base.IsOrphaned;

    protected override void Begin() {
        // Overlapping shakes share the rest value of the first.
        rest = Tweens.Find<ShakeJob>(j => j.shaking && j.Owner == Owner && j.Property == Property)?.rest ?? Property.Get(Owner);
        shaking = true;
        swings = double.IsPositiveInfinity(Duration) ? int.MaxValue : Math.Max(2, (int)(Vibrato * Duration));
        side = new(RandomSign(), RandomSign(), RandomSign());
        swing = -1;
        next = Vector3.Zero;
    }

    protected override void Apply(int loop, double at, float value) {
        double phase = swings == int.MaxValue ? at * Vibrato : at / Duration * swings;
        int now = (int)phase;
        if (Duration <= 0 || (now >= swings && swings != int.MaxValue)) {
            Restore();
            return;
        }
        shaking = true;
        if (now < swing) swing = now - 1;
        while (swing < now) Swing();
        var offset = Vector3.Lerp(last, next, Ease.InOutSine.At((float)(phase - now)));
        if (Snaps) offset = new(Space.Round(offset.X), Space.Round(offset.Y), Space.Round(offset.Z));
        Property.Set(Owner, rest + new Vector4(offset, 0));
    }

    private void Swing() {
        swing++;
        last = next;
        side = -side;
        var direction = side * new Vector3(RandomShare(), RandomShare(), RandomShare());
        next = swing == swings - 1 ? Vector3.Zero : direction * Strength * (Fades ? 1 - (float)(swing + 1) / swings : 1);
    }

    private static float RandomSign() => Rng.Looks.Chance(0.5f) ? 1 : -1;
    private float RandomShare() => MathF.Cos(Rng.Looks.Range(0, Randomness) * Space.ToRadians);

    protected override void Restore() {
        if (shaking && !Owner.Gone) Property.Set(Owner, rest);
        shaking = false;
    }

    public override void Clear() {
        base.Clear();
        Owner = null!;
        shaking = false;
    }

    public override void Free() => Pool<ShakeJob>.Return(this);
}
