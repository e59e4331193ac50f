namespace Lanternwood.Engine;

/// <summary>One value of an object as up to four numbers, so that tweens and clips can move it.</summary>
public sealed class Property(Func<object, Vector4> get, Action<object, Vector4> set) {
    private static readonly Dictionary<(Type, string), Property?> ofFields = [];

    public static readonly Property
        Position = Of<Node>(n => new(n.Position, 0), (n, v) => n.Position = v.AsVector3()),
        LocalPosition = Of<Node>(n => new(n.LocalPosition, 0), (n, v) => n.LocalPosition = v.AsVector3()),
        Scale = Of<Node>(n => new(n.LocalScale, 0), (n, v) => n.LocalScale = v.AsVector3()),
        Rotation = Of<Node>(n => n.Rotation.AsVector4(), (n, v) => n.Rotation = v.AsQuaternion()),
        LocalRotation = Of<Node>(n => n.LocalRotation.AsVector4(), (n, v) => n.LocalRotation = v.AsQuaternion()),
        LocalEuler = Of<Node>(n => new(n.LocalEuler, 0), (n, v) => n.LocalEuler = v.AsVector3()),
        Active = Of<Node>(n => new(n.Active ? 1 : 0), (n, v) => n.Active = v.X > 0.5f),
        Anchored = Of<Node>(n => Flat(n.Rect?.AnchoredPosition), (n, v) => {
            if (n.Rect is { } rect) rect.AnchoredPosition = v.AsVector2();
        }),
        Size = Of<Node>(n => Flat(n.Rect?.Size), (n, v) => {
            if (n.Rect is { } rect) rect.Size = v.AsVector2();
        });

    public Vector4 Get(object owner) => get(owner);
    public void Set(object owner, Vector4 value) => set(owner, value);

    private static Vector4 Flat(Vector2? v) => new(v ?? default, 0, 0);

    private static Property Of<T>(Func<T, Vector4> get, Action<T, Vector4> set) where T : class => new(o => get((T)o), (o, v) => set((T)o, v));

    /// <summary>
    /// A field of a component that consists of numbers; none if there is no such field. "alpha" is also the last number of a
    /// colour.
    /// </summary>
    public static Property? Of(Type owner, string name) {
        lock (ofFields) {
            var key = (owner, name.ToLowerInvariant());
            if (!ofFields.ContainsKey(key)) ofFields[key] = Make(owner, name);
            return ofFields[key];
        }
    }

    private static Property? Make(Type owner, string name) {
        if (Fields.Find(owner, name) is not { } field) return name.Equals("alpha", StringComparison.OrdinalIgnoreCase) ? AlphaOfColor(owner) : null;
        if (field.Type == typeof(float)) return Number<float>(field, v => new(v), (v, _) => v.X);
        if (field.Type == typeof(int)) return Number<int>(field, v => new(v), (v, _) => Space.Round(v.X));
        if (field.Type == typeof(bool)) return Number<bool>(field, v => new(v ? 1 : 0), (v, _) => v.X > 0.5f);
        if (field.Type == typeof(Vector2)) return Number<Vector2>(field, v => Flat(v), (v, _) => v.AsVector2());
        if (field.Type == typeof(Vector3)) return Number<Vector3>(field, v => new(v, 0), (v, _) => v.AsVector3());
        if (field.Type == typeof(Vector4)) return Number<Vector4>(field, v => v, (v, _) => v);
        if (field.Type == typeof(Color)) return Number<Color>(field, v => new(v.R, v.G, v.B, v.A), (v, _) => new(v.X, v.Y, v.Z, v.W));
        return null;
    }

    private static Property? AlphaOfColor(Type owner) {
        if (Fields.Find(owner, "color") is not { } tint || tint.Type != typeof(Color)) return null;
        return Number<Color>(tint, c => new(c.A), (v, old) => old.WithAlpha(v.X));
    }

    private static Property Number<T>(Field field, Func<T, Vector4> read, Func<Vector4, T, T> write) {
        var get = field.Getter<T>();
        var set = field.Setter<T>();
        return new(o => read(get(o)), (o, v) => set(o, write(v, get(o))));
    }
}
