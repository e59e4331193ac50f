namespace Lanternwood.Engine;

internal enum ParameterKind { Trigger, Bool, Int, Float }

internal sealed record Parameter(string Name, ParameterKind Kind, float Initial);

internal enum Comparison { True, False, Equal, More, Less }

internal readonly record struct Condition(int Parameter, Comparison Comparison, float Value = 0);

/// <summary>What an animator can be doing: a clip at some speed, with code hung on it.</summary>
internal sealed class State {
    public required string Name;
    public AnimationClip? Clip;
    public float Speed = 1;
    /// <summary>A parameter that speeds it up or slows it down, or -1.</summary>
    public int SpeedParameter = -1;
    public Func<StateBehaviour>[] Behaviours = [];
}

/// <summary>A way from one state (none: from any) to another.</summary>
internal sealed class Transition {
    public State? From;
    public required State To;
    /// <summary>None: when the clip has ended.</summary>
    public Condition[] Conditions = [];
    public float Blend;
}

internal sealed class StateLayer {
    public required string Name;
    public readonly List<State> States = [];
    public readonly List<Transition> Transitions = [];
    public State? Start;
}

/// <summary>Clips, states and the ways between them, as one text file below Anim says.</summary>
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
        foreach (var clip in ClipList) if (clip.Name == name) return clip;
        return null;
    }

    internal int Parameter(string name) {
        for (int i = 0; i < Parameters.Count; i++) if (Parameters[i].Name == name) return i;
        return -1;
    }

    public static AnimatorController FromText(string text, string path = "text") => ControllerReader.Read(text, path);
}
