namespace Lanternwood.Engine;

/// <summary>Clips, states and the transitions between them, as one text file below Anim says.</summary>
public sealed class AnimatorController {
    internal readonly List<Parameter> Parameters = [];
    internal readonly List<StateLayer> Layers = [];
    internal readonly List<AnimationClip> ClipList = [];
    internal float Blend;

    internal AnimatorController(string path) => Path = path;

    public string Path { get; }
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
    /// <summary>The file's own ones first, then those it takes over.</summary>
    public IReadOnlyList<AnimationClip> Clips => ClipList;

    /// <summary>The first clip of exactly this name.</summary>
    public AnimationClip? Clip(string name) {
        foreach (var clip in ClipList) {
            if (clip.Name == name) return clip;
        }
        return null;
    }

    internal int Parameter(string name) {
        for (int i = 0; i < Parameters.Count; i++) {
            if (Parameters[i].Name == name) return i;
        }
        return -1;
    }

    public static AnimatorController FromText(string text, string path = "text") => ControllerReader.Read(text, path);
}
