namespace Lanternwood.Engine;

/// <summary>A sound or a piece of music, shared by all who play it. Its length is known at once, its samples are made in the background.</summary>
public sealed class SoundClip {
    public const string Extension = ".sound";

    private static readonly Dictionary<string, SoundClip?> known = new(StringComparer.OrdinalIgnoreCase);

    private readonly Recipe? recipe;
    private volatile Samples? samples;
    private Task? making;

    private SoundClip(string path, string text) {
        // As the file is written, whatever the case of the letters that asked for it.
        Name = Path.GetFileNameWithoutExtension(Resources.File(path, Extension)) ?? path;
        recipe = RecipeReader.Read(text, path);
        Length = recipe?.Length ?? 0;
    }

    public string Name { get; }
    /// <summary>Seconds; 0 if its recipe is wrong.</summary>
    public float Length { get; }
    public bool IsMusic => recipe is { IsMusic: true };

    /// <summary>None until they are made.</summary>
    internal Samples? Samples => samples;

    internal static void Reset() {
        lock (known) known.Clear();
    }

    /// <summary>Null if there is no such file; the first such call logs an error.</summary>
    public static SoundClip? Load(string path) {
        lock (known) {
            if (known.TryGetValue(path, out var clip)) return clip;
            clip = Resources.Text(path, Extension) is { } text ? new SoundClip(path, text) : null;
            if (clip is null && path.Length > 0) Log.Error($"there is no sound '{path}'");
            known[path] = clip;
            return clip;
        }
    }

    /// <summary>Has the samples made by a worker, unless they are there.</summary>
    public Task Prepare() {
        lock (this) return making ??= recipe is null ? Task.CompletedTask : Task.Run(Make);
    }

    /// <summary>Music is large: only what plays stays in memory, the cache keeps the rest.</summary>
    internal void ForgetMusic() {
        lock (this) {
            if (!IsMusic || making is not { IsCompleted: true }) return;
            making = null;
            samples = null;
        }
    }

    private void Make() {
        try { samples = new Samples(Cache.Get(recipe!.Path, $"{Studio.Version}\n{recipe.Source}", () => Studio.Render(recipe).Bytes)); }
        catch (Exception error) { Log.Exception(error, Name); }
        // Otherwise the last piece and the notes of this one, some 50 MB, are only collected minutes later. No frame waits for it.
        if (IsMusic) GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
