using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery;

/// <summary>Finds the exhibits and opens one at a time, each in a game and with a data folder of its own.</summary>
internal static class Halls {
    private static IEnumerable<Type> Types() =>
        typeof(Exhibit).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Exhibit)) && !t.IsAbstract).OrderBy(t => t.Name, StringComparer.Ordinal);

    private static Exhibit New(Type type) => (Exhibit)Activator.CreateInstance(type)!;

    public static List<string> Names() {
        Startup.Reset();
        Resources.Init(Resources.Locate());
        return [.. Types().SelectMany(t => New(t).Subjects.Select(s => s.Length == 0 ? t.Name.ToLowerInvariant() : $"{t.Name.ToLowerInvariant()}:{s}"))];
    }

    /// <summary>Without a subject, the exhibit's first one.</summary>
    private static Exhibit? Find(string name) {
        string[] parts = name.Split(':', 2);
        if (Types().FirstOrDefault(t => t.Name.Equals(parts[0], StringComparison.OrdinalIgnoreCase)) is not { } type) return null;
        var exhibit = New(type);
        exhibit.Subject = parts.Length > 1 ? parts[1] : exhibit.Subjects.First();
        return exhibit;
    }

    public static bool Has(string name) => Find(name) is { HasSubject: true };

    public static Exhibit Enter(string name) {
        Leave();
        DataFolderLock.Take(Directory.CreateTempSubdirectory("lanternwood-gallery-").FullName);
        TestGame.SetUpBattle();
        var exhibit = Find(name)!;
        exhibit.Build();
        return exhibit;
    }

    /// <summary>Enters and waits until there is something to take a picture of.</summary>
    public static void Visit(string name) {
        var exhibit = Enter(name);
        // Meshes are made in the background.
        foreach (var view in Node.AllInScene<ModelView>()) view.Model?.Prepare().Wait();
        Loop.Run(exhibit.Moment);
    }

    public static void Leave() {
        string folder = Device.DataFolder;
        Startup.Reset();
        if (folder.Length > 0) Directory.Delete(folder, recursive: true);
    }
}
