namespace Lanternwood.Engine;

/// <summary>Types that content can name, from all assemblies that build on this one.</summary>
internal static class TypeNames {
    private static readonly Dictionary<Type, ILookup<string, Type>> byBaseType = [];

    /// <summary>The type of this name that derives from <typeparamref name="T"/>. Two of one name are an error; the first is taken.</summary>
    public static Type? Find<T>(string name) {
        lock (byBaseType) {
            if (!byBaseType.ContainsKey(typeof(T))) byBaseType[typeof(T)] = DerivedFrom(typeof(T));
            var types = byBaseType[typeof(T)][name];
            if (types.Count() > 1) Log.Error($"'{name}' is ambiguous: {string.Join(" and ", types.Select(type => type.FullName))}");
            return types.FirstOrDefault();
        }
    }

    private static ILookup<string, Type> DerivedFrom(Type baseType) {
        var engine = typeof(Component).Assembly;
        return System.Runtime.Loader.AssemblyLoadContext.Default.Assemblies
            .Where(assembly => assembly == engine || assembly.GetReferencedAssemblies().Any(a => a.Name == engine.GetName().Name))
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsAbstract && baseType.IsAssignableFrom(type))
            .ToLookup(type => type.Name);
    }
}
