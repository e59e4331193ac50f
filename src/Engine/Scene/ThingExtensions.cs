namespace Lanternwood.Engine;

public static class ThingExtensions {
    /// <summary>False for null and for what was destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this Thing? thing) => thing is { Gone: false };

    public static T? OrNone<T>(this T? thing) where T : Thing => thing is { Gone: false } ? thing : null;
}
