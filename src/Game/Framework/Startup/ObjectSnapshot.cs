using System.Reflection;
using System.Text;

namespace Lanternwood.Game;

/// <summary>
/// A deep snapshot of objects that is restored in place, so that references to them stay good. It covers the game's own types,
/// arrays and collections; any other object counts as unchangeable.
/// </summary>
internal sealed class ObjectSnapshot {
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    private readonly List<(object Owner, FieldInfo Field, object? Value)> fields = [];
    private readonly List<(Array Live, Array Copy)> arrays = [];

    public void Add(object? target) {
        if (target is null || !IsCovered(target.GetType()) || !seen.Add(target)) return;
        if (target is Array array) AddArray(array);
        else AddFields(target);
    }

    public void Restore() {
        foreach (var (owner, field, value) in fields) field.SetValue(owner, value);
        foreach (var (live, copy) in arrays) Array.Copy(copy, live, copy.Length);
    }

    private void AddArray(Array array) {
        arrays.Add((array, (Array)array.Clone()));
        if (array.GetType().GetElementType()!.IsPrimitive) return;
        foreach (object? element in array) Add(element);
    }

    private void AddFields(object target) {
        for (var type = target.GetType(); type is not null; type = type.BaseType) {
            foreach (var field in type.GetFields(Declared)) {
                object? value = field.GetValue(target);
                // A struct is restored whole by its owner; only the objects that it refers to are of interest.
                if (!type.IsValueType) fields.Add((target, field, value));
                Add(value);
            }
        }
    }

    private static bool IsCovered(Type type) {
        if (type.IsPrimitive || type.IsEnum || type.IsSubclassOf(typeof(Delegate))) return false;
        return type.IsArray || type.IsValueType || type == typeof(StringBuilder) || type.Assembly == typeof(ObjectSnapshot).Assembly ||
            type.Namespace is "System.Collections.Generic" or "System.Collections.Concurrent" or "System.Text.Json.Nodes";
    }
}
