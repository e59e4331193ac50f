namespace Lanternwood.Engine;

/// <summary>Moves a property of an object from what it is at the first update to a value.</summary>
internal sealed class PropertyJob : TweenJob {
    public object Owner = null!;
    public Property Property = null!;
    public Vector4 To;
    /// <summary>The only number to move, or -1 for all.</summary>
    public int Axis;

    private Vector4 from;
    private bool IsRotation => Property == Property.Rotation || Property == Property.LocalRotation;

    protected override bool IsOrphaned => Owner is Thing { Gone: true } || base.IsOrphaned;

    protected override void Begin() => from = Property.Get(Owner);

    protected override void Apply(int loop, double at, float value) {
        if (IsRotation) {
            Property.Set(Owner, Quaternion.Slerp(from.AsQuaternion(), To.AsQuaternion(), value).AsVector4());
            return;
        }
        var now = value == 1 ? To : from + (To - from) * value;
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
        Axis = -1;
    }

    public override void Free() => Pool<PropertyJob>.Return(this);
}
