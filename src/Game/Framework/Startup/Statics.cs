using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lanternwood.Game;

/// <summary>
/// Puts every static field of the game back to its first value, so that another game can start in the same process. It finds the
/// fields by reflection: a new static needs no code here or anywhere else, except in a generic class (<see cref="Enlist"/>).
/// </summary>
internal static class Statics {
    private const BindingFlags Declared = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly List<(FieldInfo Field, object? First)> writable = [];
    private static readonly ObjectSnapshot contents = new();
    private static readonly Lock gate = new();
    private static bool hasScanned;

    /// <summary>
    /// Reflection cannot list the forms of a generic class, so each names itself, as its last static field:
    /// <c>private static readonly bool enlisted = Statics.Enlist(typeof(Table&lt;T&gt;));</c>
    /// </summary>
    public static bool Enlist(Type type) {
        foreach (var field in type.GetFields(Declared).Where(static f => !f.IsLiteral)) {
            object? first = field.GetValue(null);
            lock (gate) {
                if (!field.IsInitOnly) writable.Add((field, first));
                contents.Add(first);
            }
        }
        return true;
    }

    /// <summary>The first call notes the first values. What was put into a field since, and is disposable, is disposed.</summary>
    public static void Reset() {
        if (!hasScanned) {
            hasScanned = true;
            foreach (var type in typeof(Statics).Assembly.GetTypes().Where(IsScanned)) Enlist(type);
        }
        (FieldInfo Field, object? First)[] fields;
        lock (gate) fields = [.. writable];
        foreach (var (field, first) in fields) {
            if (field.GetValue(null) is IDisposable held && held != first) held.Dispose();
        }
        foreach (var (field, first) in fields) field.SetValue(null, first);
        lock (gate) contents.Restore();
    }

    private static bool IsScanned(Type type) => type != typeof(Statics) && type.Namespace == typeof(Statics).Namespace &&
        !type.ContainsGenericParameters && !type.IsEnum && !type.IsDefined(typeof(CompilerGeneratedAttribute));
}
