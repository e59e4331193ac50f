namespace Lanternwood.Engine;

/// <summary>Throws a property to and fro about its value and leaves it there.</summary>
internal sealed class ShakeJob : TweenJob {
    public Node Owner = null!;
    public Property Property = null!;
    public Vector3 Strength;
    /// <summary>Swings a second.</summary>
    public float Vibrato;
    /// <summary>Degrees by which a swing may miss the way straight back, on each axis.</summary>
    public float Randomness;
    public bool Fades, Snaps;

    private Vector4 rest;
    private Vector3 last, next, side;
    private bool shaking;
    private int swing, swings;

    protected override bool Pointless => Owner.Gone || base.Pointless;

    protected override void Begin() {
        // A second shake at the same time comes home to where the first one began.
        rest = Tweens.Find<ShakeJob>(j => j.shaking && j.Owner == Owner && j.Property == Property)?.rest ?? Property.Get(Owner);
        shaking = true;
        swings = double.IsPositiveInfinity(Duration) ? int.MaxValue : Math.Max(2, (int)(Vibrato * Duration));
        side = new(Side(), Side(), Side());
        swing = -1;
        next = Vector3.Zero;
    }

    protected override void Show(int turn, double at, float value) {
        double phase = swings == int.MaxValue ? at * Vibrato : at / Duration * swings;
        int now = (int)phase;
        if (Duration <= 0 || (now >= swings && swings != int.MaxValue)) {
            TakeBack();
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
        var way = side * new Vector3(Part(), Part(), Part());
        next = swing == swings - 1 ? Vector3.Zero : way * Strength * (Fades ? 1 - (float)(swing + 1) / swings : 1);
    }

    private static float Side() => Rng.Looks.Chance(0.5f) ? 1 : -1;
    private float Part() => MathF.Cos(Rng.Looks.Range(0, Randomness) * Space.ToRadians);

    protected override void TakeBack() {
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
