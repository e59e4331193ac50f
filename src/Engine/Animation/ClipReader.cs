using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>Reads the lines of one clip.</summary>
internal sealed class ClipReader {
    // Stands for the clip's end until its length is known.
    private const float End = float.PositiveInfinity;

    private readonly Ease ease = Ease.InOutSine;

    public AnimationClip Clip { get; }

    public ClipReader(string[] words, string? file, int line) {
        if (words.Length < 2) throw new FormatException("a clip needs a name");
        Clip = new AnimationClip { Name = words[1], File = file, Line = line };
        foreach (string word in words.Skip(2)) {
            if (word == "loop") Clip.Loop = true;
            else if (ReadEase(word) is { } namedEase) ease = namedEase;
            else Clip.Length = ControllerReader.Number(word);
        }
    }

    public void Read(string line, string[] words) {
        if (words[0] == "event") ReadEvent(line);
        else if (words[0] is "both" or "alternate") {
            if (words.Length < 2) throw new FormatException($"'{words[0]}' needs the name of a limb");
            ReadTrack(words[1] + "R", words, kindIndex: 2);
            ReadTrack(words[1] + "L", words, kindIndex: 2, mirrored: true, alternate: words[0] == "alternate");
        }
        else ReadTrack(words[0], words, kindIndex: 1);
    }

    private void ReadEvent(string line) {
        string[] parts = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (parts.Length < 3) throw new FormatException("an event looks like this: event .5 Operation(argument)");
        string call = parts[2];
        object? argument = null;
        int bracket = call.IndexOf('(');
        if (bracket >= 0) {
            if (!call.EndsWith(')')) throw new FormatException("a bracket is not closed");
            argument = Argument(call[(bracket + 1)..^1].Trim());
            call = call[..bracket];
        }
        AnimationClip.Insert(Clip.EventList, new(ReadTime(parts[1]), call.Trim(), argument));
    }

    private static object? Argument(string text) {
        if (text.Length == 0) return null;
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int whole)) return whole;
        if (float.TryParse(text, CultureInfo.InvariantCulture, out float number)) return number;
        return bool.TryParse(text, out bool yes) ? yes : text;
    }

    private static float ReadTime(string text) => text == "end" ? End : ControllerReader.Number(text);

    private void ReadTrack(string part, string[] words, int kindIndex, bool mirrored = false, bool alternate = false) {
        if (words.Length < kindIndex + 3) throw new FormatException("a track looks like this: arm pitch 0 20, .5 -20");
        string moves = words[kindIndex];
        var (kind, axis) = moves switch {
            "x" => (TrackKind.At, 0),
            "y" => (TrackKind.At, 1),
            "z" => (TrackKind.At, 2),
            "at" => (TrackKind.At, -1),
            "pitch" => (TrackKind.Turn, 0),
            "yaw" => (TrackKind.Turn, 1),
            "roll" => (TrackKind.Turn, 2),
            "turn" => (TrackKind.Turn, -1),
            "size" => (TrackKind.Size, -1),
            _ => (TrackKind.Field, -1),
        };
        var track = new Track { Part = part, Kind = kind, Axis = axis, Field = moves, Alternate = alternate };
        if (mirrored) track.Sign = kind switch { TrackKind.At => new(-1, 1, 1, 1), TrackKind.Turn => new(1, -1, -1, 1), _ => Vector4.One };
        int numbers = kind is TrackKind.Field or TrackKind.Size ? 0 : axis < 0 ? 3 : 1;
        string keys = string.Join(' ', words.Skip(kindIndex + 1));
        track.Keys = [.. keys.Split(',').Select(k => ReadKey(k, numbers))];
        for (int i = 1; i < track.Keys.Length; i++)
            if (track.Keys[i].Time <= track.Keys[i - 1].Time) throw new FormatException("the keys of a track must follow each other in time");
        Clip.Tracks.Add(track);
    }

    private TrackKey ReadKey(string text, int numbers) {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2) throw new FormatException($"'{text.Trim()}' must be a time and a value");
        float time = ReadTime(words[0]);
        var namedEase = words.Length > 2 ? ReadEase(words[^1]) : null;
        string[] values = words[1..(namedEase is null ? words.Length : words.Length - 1)];
        if (numbers > 0 && values.Length != numbers)
            throw new FormatException($"'{text.Trim()}' must have {numbers} number{(numbers > 1 ? "s" : "")} behind its time");
        return new(time, Value(values), namedEase ?? ease);
    }

    private static Vector4 Value(string[] words) {
        if (words is ["on" or "true"]) return Vector4.One;
        if (words is ["off" or "false"]) return Vector4.Zero;
        if (words.Length == 1 && Color.TryParse(words[0], out var c)) return new(c.R, c.G, c.B, c.A);
        if (words.Length > 4) throw new FormatException("a value has at most 4 numbers");
        if (words.Length == 1) return new(ControllerReader.Number(words[0]));
        var value = Vector4.Zero;
        for (int i = 0; i < words.Length; i++) value[i] = ControllerReader.Number(words[i]);
        return value;
    }

    private static Ease? ReadEase(string word) => word switch {
        "smooth" => Ease.InOutSine,
        "in" => Ease.InQuad,
        "out" => Ease.OutQuad,
        "back" => Ease.OutBack,
        "bounce" => Ease.OutBounce,
        "elastic" => Ease.OutElastic,
        _ => char.IsAsciiLetter(word[0]) && Enum.TryParse<Ease>(word, ignoreCase: true, out var ease) ? ease : null,
    };

    /// <summary>All lines are read: the length is known, and with it the ends of the tracks.</summary>
    public void Finish() {
        if (Clip.Length <= 0) {
            var times = Clip.Tracks.SelectMany(t => t.Keys).Select(k => k.Time).Concat(Clip.Events.Select(e => e.Time));
            Clip.Length = times.Where(float.IsFinite).DefaultIfEmpty(0).Max();
        }
        for (int i = 0; i < Clip.EventList.Count; i++)
            if (Clip.EventList[i].Time > Clip.Length) Clip.EventList[i] = Clip.EventList[i] with { Time = Clip.Length };
        foreach (var track in Clip.Tracks) {
            var keys = track.Keys.Select(k => k.Time == End ? k with { Time = Clip.Length } : k).ToList();
            if (keys[0].Time > 0) keys.Insert(0, new(0, Vector4.Zero, ease, AtRest: true));
            if (Clip.Loop && keys[^1].Time < Clip.Length) keys.Add(keys[0] with { Time = Clip.Length, Ease = ease });
            track.Keys = [.. keys];
        }
    }
}
