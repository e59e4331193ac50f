namespace Lanternwood.Engine;

/// <summary>Moves a property of an object from what it is at the first update to a value.</summary>
internal sealed class PropertyJob : TweenJob {
    public object Owner = null!;
    public Property Property = null!;
    public Vector4 To;
    /// <summary>The only number to move, or -1 for all.</summary>
    public int Axis;
    public bool Relative;

    private Vector4 from, to;
    private bool IsTurn => Property == Property.Rotation || Property == Property.LocalRotation;

    protected override bool Pointless => Owner is Thing { Gone: true } || base.Pointless;

    protected override void Begin() {
        from = Property.Get(Owner);
        to = !Relative ? To : IsTurn ? (from.AsQuaternion() * To.AsQuaternion()).AsVector4() : from + To;
    }

    protected override void Show(int turn, double at, float value) {
        if (IsTurn) {
            Property.Set(Owner, Quaternion.Slerp(from.AsQuaternion(), to.AsQuaternion(), value).AsVector4());
            return;
        }
        var now = value == 1 ? to : from + (to - from) * value;
        if (Axis >= 0) {
            var whole = Property.Get(Owner);
            whole[Axis] = now[Axis];
            now = whole;
        }
        Property.Set(Owner, now);
    }

    public override void Clear() {
        base.Clear();
        Owner = null!;
        Relative = false;
        Axis = -1;
    }

    public override void Free() => Pool<PropertyJob>.Return(this);
}
