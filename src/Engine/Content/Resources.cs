namespace Lanternwood.Engine;

/// <summary>Finds content files by path without extension, whatever the case of the letters.</summary>
public static class Resources {
    private static readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    private static readonly Dictionary<string, string> texts = new(StringComparer.OrdinalIgnoreCase);

    public static string Root { get; private set; } = "";

    /// <summary>The resources folder beside the program or above it, where a developer runs it. If there is none, where it belongs.</summary>
    public static string Locate() {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent) {
            string there = Path.Combine(folder.FullName, "resources");
            if (Directory.Exists(there)) return there;
        }
        return Path.Combine(AppContext.BaseDirectory, "resources");
    }

    public static void Init(string root) {
        Root = Path.GetFullPath(root);
        lock (files) {
            files.Clear();
            texts.Clear();
            if (!Directory.Exists(Root)) return;
            foreach (string file in Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories)) {
                string path = Path.GetRelativePath(Root, file).Replace('\\', '/');
                if (!files.TryAdd(path, file)) Log.Error($"{path}: two files differ only in the case of letters");
            }
        }
    }

    /// <summary>The file behind a path such as "Sound/click" and an extension such as ".sound"; none if there is none.</summary>
    public static string? File(string path, string extension) {
        lock (files) return files.GetValueOrDefault(path + extension);
    }

    /// <summary>The text of a file; null, without a log line, if it does not exist.</summary>
    public static string? Text(string path, string extension) {
        string key = path + extension;
        lock (files) {
            if (texts.TryGetValue(key, out string? known)) return known;
            if (!files.TryGetValue(key, out string? file)) return null;
            try {
                texts[key] = System.IO.File.ReadAllText(file);
                return texts[key];
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) {
                Log.Error($"{key}: {error.Message}");
                return null;
            }
        }
    }

    /// <summary>Paths, without extension, of all files of a kind below a folder, in ordinal order.</summary>
    public static List<string> In(string folder, string extension) {
        string start = folder.TrimEnd('/') + "/";
        lock (files) {
            var found = files.Keys
                .Where(f => f.StartsWith(start, StringComparison.OrdinalIgnoreCase) && f.EndsWith(extension, StringComparison.OrdinalIgnoreCase))
                .Select(f => f[..^extension.Length]).ToList();
            found.Sort(StringComparer.Ordinal);
            return found;
        }
    }

    /// <summary>Logs an error in content with its file and line.</summary>
    public static void ReportError(string file, int line, string what) => Log.Error(line > 0 ? $"{file}:{line}: {what}" : $"{file}: {what}");
}
