namespace Lanternwood.Engine;

/// <summary>An instrument: layers that sound together for each note.</summary>
public sealed class Voice(string name) {
    public readonly string Name = name;
    public readonly List<Layer> Layers = [];
    public float Volume = 1, Pan, Reverb;
    /// <summary>Chord tones are counted from this note (as a key number) upwards.</summary>
    public int From = 60;
    /// <summary>Seconds by which notes are late at most, at random, as with a human player.</summary>
    public float Stray;
    /// <summary>Seconds between the notes of a chord, from the lowest up.</summary>
    public float Strum;

    public float End(float held) => Layers.Count == 0 ? 0 : Layers.Max(l => l.End(held));
}
