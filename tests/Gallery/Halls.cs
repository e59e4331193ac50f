using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery;

/// <summary>Finds the exhibits and opens one at a time.</summary>
internal static class Halls {
    public static Exhibit Current { get; private set; } = null!;

    private static IEnumerable<Type> Types() =>
        typeof(Exhibit).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Exhibit)) && !t.IsAbstract).OrderBy(t => t.Name, StringComparer.Ordinal);

    private static Exhibit New(Type type) => (Exhibit)Activator.CreateInstance(type)!;

    public static List<string> Names() {
        Startup.Reset();
        Resources.Init(Resources.Locate());
        return [.. Types().SelectMany(t => New(t).Subjects.Select(s => s.Length == 0 ? t.Name.ToLowerInvariant() : $"{t.Name.ToLowerInvariant()}:{s}"))];
    }

    /// <summary>Waits for meshes that are made in the background.</summary>
    public static void Finish() {
        foreach (var view in Node.AllInScene<ModelView>()) view.Model?.Prepare().Wait();
    }

    public static bool Enter(string name) {
        string[] parts = name.Split(':', 2);
        if (Types().FirstOrDefault(t => t.Name.Equals(parts[0], StringComparison.OrdinalIgnoreCase)) is not { } type) {
            Console.Error.WriteLine($"there is no '{name}'; there are: {string.Join(", ", Names())}");
            return false;
        }
        Startup.Reset();
        Loop.Init(Resources.Locate());
        Current = New(type);
        Current.Subject = parts.Length > 1 ? parts[1] : "";
        Current.Build();
        return true;
    }
}
