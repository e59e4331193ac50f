namespace Lanternwood.Engine;

/// <summary>How a sound or a piece of music is made: voices, and the notes they play.</summary>
public sealed class Recipe {
    public required string Path { get; init; }
    /// <summary>All text it was read from.</summary>
    public readonly System.Text.StringBuilder Source = new();
    public readonly List<Voice> Voices = [];
    public readonly List<Note> Notes = [];
    /// <summary>Loudness against the other sounds.</summary>
    public float Volume = 1;
    /// <summary>Seconds of reverberation.</summary>
    public float Room = 1.4f;
    /// <summary>So many takes that differ a little, for sounds heard often.</summary>
    public int Takes = 1;
    /// <summary>Above 0: the sound lasts so many seconds, whatever still rings then.</summary>
    public float FixedLength;
    /// <summary>Seconds of the notes without what rings on.</summary>
    public double ScoreLength;
    /// <summary>Where music starts again after its last bar. None: it is a sound.</summary>
    public double? LoopFrom;

    public bool IsMusic => LoopFrom is not null;

    /// <summary>Seconds until the last note has died away.</summary>
    public float Length {
        get {
            if (IsMusic) return (float)ScoreLength;
            if (FixedLength > 0) return FixedLength;
            double end = ScoreLength;
            foreach (var note in Notes) end = Math.Max(end, note.Start + note.Voice.End(note.Held) + (note.Voice.Reverb > 0 ? Room * 0.7f : 0));
            return (float)end;
        }
    }
}
