namespace Lanternwood.Engine;

/// <summary>A chord by its usual name: "Dm", "Bb", "A7", "C/E".</summary>
public sealed class Chord {
    private static readonly (string Name, int[] Steps)[] kinds = [
        ("", [0, 4, 7]), ("m", [0, 3, 7]), ("7", [0, 4, 7, 10]), ("m7", [0, 3, 7, 10]),
        ("maj7", [0, 4, 7, 11]), ("sus4", [0, 5, 7]), ("sus2", [0, 2, 7]),
        ("dim", [0, 3, 6]), ("aug", [0, 4, 8]), ("6", [0, 4, 7, 9]), ("m6", [0, 3, 7, 9]),
        ("add9", [0, 2, 4, 7]), ("madd9", [0, 2, 3, 7]), ("m7b5", [0, 3, 6, 10]),
    ];

    /// <summary>0 is C, 11 is B.</summary>
    public required int Bass { get; init; }
    public required int[] Tones { get; init; }

    public static Chord? Parse(string name) {
        int slash = name.IndexOf('/');
        int index = 0;
        string head = slash < 0 ? name : name[..slash];
        if (ParsePitchClass(head, ref index) is not { } root) return null;
        int kind = Array.FindIndex(kinds, k => k.Name == head[index..]);
        if (kind < 0) return null;
        int bass = root;
        if (slash >= 0) {
            index = slash + 1;
            if (ParsePitchClass(name, ref index) is not { } below || index != name.Length) return null;
            bass = below;
        }
        return new Chord { Bass = bass, Tones = [.. kinds[kind].Steps.Select(s => (root + s) % 12)] };
    }

    /// <summary>"C#5" as a key number.</summary>
    public static int? Key(string name) {
        int index = 0;
        return ParsePitchClass(name, ref index) is { } step && int.TryParse(name.AsSpan(index), out int octave) && octave is >= 0 and <= 9
            ? step + 12 * (octave + 1)
            : null;
    }

    /// <summary>The nth tone from a key upwards; the first is the bass.</summary>
    public int Tone(int number, int from) {
        int key = KeyAtOrAbove(from, Bass);
        while (number > 1) {
            if (Tones.Contains(++key % 12)) number--;
        }
        return key;
    }

    /// <summary>All tones within the octave above a key. Chords that follow each other then move by small steps.</summary>
    public IEnumerable<int> Close(int from) => Tones.Select(t => KeyAtOrAbove(from, t)).Order();

    private static int KeyAtOrAbove(int from, int step) => from + (step - from % 12 + 12) % 12;

    private static int? ParsePitchClass(string name, ref int index) {
        if (index >= name.Length) return null;
        int letter = "C D EF G A B".IndexOf(name[index]);
        if (letter < 0 || name[index] == ' ') return null;
        index++;
        if (index < name.Length && name[index] == '#') {
            letter++;
            index++;
        }
        else if (index < name.Length && name[index] == 'b') {
            letter--;
            index++;
        }
        return (letter + 12) % 12;
    }
}
