namespace Lanternwood.Engine;

/// <summary>Types that content can name, from all assemblies that build on this one.</summary>
internal static class TypeNames {
    private static readonly Dictionary<Type, Dictionary<string, Type>> ofKind = [];

    /// <summary>The type of this name that derives from <typeparamref name="T"/>.</summary>
    public static Type? Find<T>(string name) {
        lock (ofKind) {
            if (!ofKind.TryGetValue(typeof(T), out var known)) ofKind[typeof(T)] = known = All(typeof(T));
            return known.GetValueOrDefault(name);
        }
    }

    private static Dictionary<string, Type> All(Type kind) {
        var found = new Dictionary<string, Type>();
        var own = typeof(Component).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) {
            if (assembly != own && !assembly.GetReferencedAssemblies().Any(a => a.Name == own.GetName().Name)) continue;
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && kind.IsAssignableFrom(type)) found.TryAdd(type.Name, type);
        }
        return found;
    }
}
