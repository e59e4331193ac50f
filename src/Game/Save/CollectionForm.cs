namespace Lanternwood.Game;

/// <summary>Finds the record that a kind of collection is saved in.</summary>
public static class CollectionForm {
    private static readonly Dictionary<Type, Type> forms = new() {
        [typeof(List<>)] = typeof(SerializationList<>),
        [typeof(HashSet<>)] = typeof(SerializationHashSet<>),
        [typeof(Dictionary<,>)] = typeof(SerializationDictionary<,>),
        [typeof(SortedDictionary<,>)] = typeof(SerializationSortedDictionary<,>),
    };

    /// <summary>None for a type that is no such collection.</summary>
    public static Type? TypeFor(Type type) {
        if (!type.IsGenericType || !forms.TryGetValue(type.GetGenericTypeDefinition(), out var form)) return null;
        return form.MakeGenericType(type.GetGenericArguments());
    }

    public static object? Wrap(object value) => TypeFor(value.GetType()) is { } form ? Activator.CreateInstance(form, value) : null;
}
