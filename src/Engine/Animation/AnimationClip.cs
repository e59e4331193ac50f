namespace Lanternwood.Engine;

/// <summary>A movement: what the parts do over time, and what is called when.</summary>
public sealed class AnimationClip {
    public required string Name { get; init; }
    /// <summary>Seconds.</summary>
    public float Length { get; internal set; }
    public bool Loop { get; internal set; }
    /// <summary>In order of time.</summary>
    public IReadOnlyList<ClipEvent> Events => EventList;

    internal readonly List<ClipEvent> EventList = [];
    internal readonly List<Track> Tracks = [];
    /// <summary>Where it is written, to name what it misses; none for clips shared by many, which may miss parts.</summary>
    internal string? File;
    internal int Line;
    internal bool ErrorsReported;

    /// <summary>Puts an event in its place among the others, behind those of the same time.</summary>
    internal static void Insert(List<ClipEvent> events, ClipEvent added) {
        int index = events.Count;
        while (index > 0 && events[index - 1].Time > added.Time) index--;
        events.Insert(index, added);
    }
}
