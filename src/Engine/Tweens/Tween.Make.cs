namespace Lanternwood.Engine;

public readonly partial struct Tween {
    /// <summary>Counts from 0 to 1, evenly. It keeps running after its target is destroyed: callbacks must check.</summary>
    public static Tween Timer(object? target, float seconds) => Start(Pool<TweenJob>.Take(), target, seconds);

    /// <summary>An empty sequence; add to it with Append, Join, Insert, Wait and Call.</summary>
    public static Tween Sequence(object? target = null) => Start(Pool<SequenceJob>.Take(), target, 0);

    public static Tween Position(Node node, Vector3 to, float seconds) => Move(node, Property.Position, new(to, 0), seconds);
    public static Tween Position(Node node, Axis axis, float to, float seconds) => Move(node, Property.Position, new(to), seconds, axis);
    public static Tween LocalPosition(Node node, Vector3 to, float seconds) => Move(node, Property.LocalPosition, new(to, 0), seconds);
    public static Tween LocalPosition(Node node, Axis axis, float to, float seconds) => Move(node, Property.LocalPosition, new(to), seconds, axis);
    /// <summary>A widget's place among its anchors.</summary>
    public static Tween Anchored(Node node, Vector2 to, float seconds) => Move(node, Property.Anchored, new(to, 0, 0), seconds);
    public static Tween Anchored(Node node, Axis axis, float to, float seconds) => Move(node, Property.Anchored, new(to), seconds, axis);
    /// <summary>A widget's size.</summary>
    public static Tween Size(Node node, Vector2 to, float seconds) => Move(node, Property.Size, new(to, 0, 0), seconds);
    public static Tween Scale(Node node, float to, float seconds) => Move(node, Property.Scale, new(to, to, to, 0), seconds);
    public static Tween Scale(Node node, Vector3 to, float seconds) => Move(node, Property.Scale, new(to, 0), seconds);
    public static Tween Scale(Node node, Axis axis, float to, float seconds) => Move(node, Property.Scale, new(to), seconds, axis);

    /// <summary>Turns the shortest way, in the world.</summary>
    public static Tween Rotation(Node node, Quaternion to, float seconds) => Move(node, Property.Rotation, to.AsVector4(), seconds);
    /// <summary>Turns the shortest way, under the parent.</summary>
    public static Tween LocalRotation(Node node, Vector3 euler, float seconds) =>
        Move(node, Property.LocalRotation, Space.Turn(euler).AsVector4(), seconds);

    public static Tween Alpha(Component component, float to, float seconds) => Field(component, "alpha", new Vector4(to), seconds);
    /// <summary>Any field of a component that is a number.</summary>
    public static Tween Field(Component component, string name, float to, float seconds) => Field(component, name, new Vector4(to), seconds);

    private static Tween Field(Component component, string name, Vector4 to, float seconds) {
        if (Property.Of(component.GetType(), name) is { } property) return Move(component, property, to, seconds);
        Log.Error($"{component.Node.Path}: {component.GetType().Name} has no '{name}' to move");
        return Timer(component, seconds);
    }

    /// <summary>Any number at all.</summary>
    public static Tween Float(object? target, Func<float> get, Action<float> set, float to, float seconds) =>
        Move(target ?? get, new Property(_ => new(get()), (_, v) => set(v.X)), new(to), seconds).For(target);

    /// <summary>Shakes a node; it ends where it began. Vibrato is swings a second, randomness degrees.</summary>
    public static Tween ShakePosition(Node node, float seconds, Vector3 strength,
        float vibrato = 10, float randomness = 90, bool fades = true, bool snaps = false) =>
        Shake(node, node.Rect is null ? Property.LocalPosition : Property.Anchored, seconds, strength, vibrato, randomness, fades, snaps);
    public static Tween ShakeRotation(Node node, float seconds, Vector3 strength, float vibrato = 10, float randomness = 90, bool fades = true) =>
        Shake(node, Property.LocalEuler, seconds, strength, vibrato, randomness, fades, snaps: false);

    private static Tween Shake(Node node, Property property, float seconds,
        Vector3 strength, float vibrato, float randomness, bool fades, bool snaps) {
        var job = Pool<ShakeJob>.Take();
        job.Owner = node;
        job.Property = property;
        job.Strength = strength;
        job.Vibrato = vibrato;
        job.Randomness = randomness;
        job.Fades = fades;
        job.Snaps = snaps;
        return Start(job, node, seconds);
    }

    private static Tween Move(object owner, Property property, Vector4 to, float seconds, Axis? axis = null) {
        var job = Pool<PropertyJob>.Take();
        job.Owner = owner;
        job.Property = property;
        job.To = to;
        job.Axis = axis is { } only ? (int)only : -1;
        job.Ease = Engine.Ease.OutQuad;
        return Start(job, owner, seconds);
    }

    private static Tween Start(TweenJob job, object? target, float seconds) {
        job.Target = target;
        job.Duration = seconds;
        Tweens.Add(job);
        return new Tween(job);
    }
}
