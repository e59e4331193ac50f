namespace Lanternwood.Engine;

/// <summary>
/// Many small pictures that are born, fly and fade. Two numbers are a range that each particle draws its own from.
/// The node's scale scales it all.
/// </summary>
public sealed class Particles : FlatView, IEffect {
    private struct Particle {
        public Vector3 Place, Speed;
        public float Age, Life, Size, Angle, Spin;
        public int Look;
        public Color Tint;
    }

    private Particle[] all = new Particle[8];
    private int count;
    private float clock, wait, pending;
    private bool burst;
    private Vector3 lastPlace;

    /// <summary>Seconds in which particles are born, from the end of the delay on.</summary>
    [Authored] public float Duration = 1;
    [Authored] public Vector2 Delay;
    [Authored] public bool Loop;
    [Authored] public bool PlaysAtOnce = true;
    /// <summary>Born together at the begin of each round.</summary>
    [Authored] public int Burst;
    /// <summary>Born per second.</summary>
    [Authored] public float Rate;

    /// <summary>Seconds that a particle lives.</summary>
    [Authored] public Vector2 Lifetime = Vector2.One;
    /// <summary>One of these each.</summary>
    [Authored] public List<Picture> Looks = [];
    /// <summary>Width in the world.</summary>
    [Authored] public Vector2 Size = Vector2.One;
    /// <summary>Height as a share of the width.</summary>
    [Authored] public float Tall = 1;
    /// <summary>Multiplies the size over its life.</summary>
    [Authored] public Ramp Grow = Ramp.One;
    [Authored] public Gradient Colors = Gradient.White;
    /// <summary>One of these each, mixed into <see cref="Colors"/>.</summary>
    [Authored] public List<Color> Tints = [];
    /// <summary>0 paint, 1 light.</summary>
    [Authored] public float Shine;
    [Authored] public Facing Facing;
    /// <summary>Degrees at birth.</summary>
    [Authored] public Vector2 Angle;
    /// <summary>Degrees a second.</summary>
    [Authored] public Vector2 Spin;

    /// <summary>Birth places lie in a flat circle around the node.</summary>
    [Authored] public float Radius;
    /// <summary>Only on that circle's rim, evenly.</summary>
    [Authored] public bool Rim;
    [Authored] public Vector3 Course = Vector3.UnitY;
    /// <summary>Degrees between the course and the widest direction taken.</summary>
    [Authored] public float Spread;
    /// <summary>Along the course.</summary>
    [Authored] public Vector2 Speed;
    /// <summary>Away from the middle, over the floor.</summary>
    [Authored] public Vector2 Push;
    [Authored] public float Gravity;
    /// <summary>Share of the speed lost in a second, roughly.</summary>
    [Authored] public float Drag;
    /// <summary>Particles stay where they are when the node moves on.</summary>
    [Authored] public bool Stays;

    /// <summary>Being born or living.</summary>
    public bool Playing { get; private set; }
    public int Count => count;
    /// <summary>Seconds from the start until the last particle has gone, at most.</summary>
    public float LongestRun => Duration + Lifetime.Y + Delay.Y;

    /// <summary>From the start; what still lives goes on.</summary>
    public void Play() {
        Playing = true;
        clock = pending = 0;
        burst = true;
        wait = Rng.Looks.Range(Delay.X, Delay.Y);
        lastPlace = Node.Position;
    }

    /// <summary>No more are born.</summary>
    public void Stop() {
        clock = float.PositiveInfinity;
        burst = false;
    }

    public void Clear() {
        Stop();
        count = 0;
        Playing = false;
    }

    protected internal override void OnEnabled() {
        Effects.Add(this);
        if (PlaysAtOnce) Play();
    }

    protected internal override void OnDisabled() {
        Effects.Remove(this);
        Clear();
    }

    void IEffect.Tick(float delta) {
        if (!Playing || delta == 0) return;
        Vector3 place = Node.Position;
        Vector3 moved = Stays ? default : place - lastPlace;
        lastPlace = place;
        float keep = MathF.Exp(-Drag * delta);
        for (int i = 0; i < count; i++) {
            ref var p = ref all[i];
            p.Age += delta;
            if (p.Age >= p.Life) {
                all[i--] = all[--count];
                continue;
            }
            p.Speed = new Vector3(p.Speed.X, p.Speed.Y - Gravity * delta, p.Speed.Z) * keep;
            p.Place += p.Speed * delta + moved;
            // A round that never ends would keep for good the size that the node had when it began.
            if (IsConstant) p.Size = Size.X * Node.Scale.X;
            p.Angle += p.Spin * delta;
        }
        Emit(delta);
        if (count == 0 && !burst && clock > Duration) Playing = false;
    }

    private void Emit(float delta) {
        if (wait > 0) {
            wait -= delta;
            if (wait > 0) return;
        }
        if (clock > Duration) return;
        if (burst) {
            burst = false;
            if (IsConstant && count > 0) Renew();
            else for (int i = 0; i < Burst; i++) Emit(i, Burst);
        }
        pending += Rate * delta;
        for (; pending >= 1; pending--) Emit(0, 0);
        clock += delta;
        if (clock < Duration || !Loop) return;
        clock -= Duration;
        burst = true;
    }

    /// <summary>Each round outlives the loop: a picture that is there all the time, such as a shield.</summary>
    private bool IsConstant => Loop && Rate == 0 && Lifetime.X > Duration;

    /// <summary>Begins their lives anew where they are: a next round over the last one would flash, and jump.</summary>
    private void Renew() {
        for (int i = 0; i < count; i++) all[i].Age = 0;
    }

    private void Emit(int index, int of) {
        if (count == all.Length) Array.Resize(ref all, count * 2);
        var rng = Rng.Looks;
        float scale = Node.Scale.X;
        float around = of > 0 && Rim ? (index + rng.Range(-0.2f, 0.2f)) / of * MathF.Tau : rng.Range(0, MathF.Tau);
        Vector3 outward = new(MathF.Sin(around), 0, MathF.Cos(around));
        float far = Rim ? Radius : Radius * MathF.Sqrt(rng.Value());
        var direction = Vector3.Transform(RandomDirection(rng), Node.Rotation);
        all[count++] = new() {
            Place = Node.Position + outward * (far * scale),
            Speed = (direction * Roll(Speed) + outward * Roll(Push)) * scale,
            Life = MathF.Max(Roll(Lifetime), 0.01f),
            Size = Roll(Size) * scale,
            Angle = Roll(Angle) * Space.ToRadians,
            Spin = Roll(Spin) * Space.ToRadians,
            Look = Looks.Count > 1 ? rng.Below(0, Looks.Count) : 0,
            Tint = Tints.Count > 0 ? Tints[rng.Below(0, Tints.Count)] : Color.White,
        };

        float Roll(Vector2 range) => rng.Range(range.X, range.Y);
    }

    /// <summary>The course, bent by up to the spread.</summary>
    private Vector3 RandomDirection(Rng rng) {
        var course = Space.Normalize(Course);
        if (Spread == 0) return course;
        var side = Space.Normalize(Vector3.Cross(course, MathF.Abs(course.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var bent = Vector3.Transform(course, Space.About(side, Spread * MathF.Sqrt(rng.Value())));
        return Vector3.Transform(bent, Space.About(course, rng.Range(0, 360)));
    }

    internal override void Draw(FlatBatch batch, Vector3 shift) {
        float strength = batch.StrengthOf(this);
        if (Looks.Count == 0 || strength == 0) return;
        if (Stays) shift = default;
        for (int i = 0; i < count; i++) {
            ref readonly var p = ref all[i];
            float age = p.Age / p.Life;
            float half = p.Size * Grow.At(age) / 2;
            var color = Colors.At(age) * p.Tint;
            color = color.WithAlpha(color.A * strength);
            if (color.A <= 0.003f || half <= 0) continue;
            Vector3 right = batch.Right;
            Vector3 up = batch.Up;
            float angle = p.Angle;
            if (Facing == Facing.Floor) {
                right = Vector3.UnitX;
                up = Vector3.UnitZ;
            }
            else if (Facing == Facing.Course) angle += MathF.Atan2(Vector3.Dot(p.Speed, right), Vector3.Dot(p.Speed, up));
            var (sin, cos) = MathF.SinCos(angle);
            batch.Picture(Looks[p.Look], p.Place + shift, (right * cos - up * sin) * half, (right * sin + up * cos) * (half * Tall),
                color, Shine, Facing == Facing.Floor ? 0.05f : half + 0.3f);
        }
    }
}
