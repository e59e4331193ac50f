using System.Globalization;

namespace Lanternwood.Game;

/// <summary>What the signs on a chapter's drawn maps stand for.</summary>
internal sealed class RoomSigns {
    public enum Kind {
        /// <summary>Stops walkers and bullets.</summary>
        Barrier,
        /// <summary>Stops walkers.</summary>
        Water,
        /// <summary>Lies over water and bears walkers.</summary>
        Bridge,
        /// <summary>Only looks.</summary>
        Deco,
        /// <summary>Flagstones, painted into the ground.</summary>
        Paving,
        /// <summary>Moves and hurts as its template says.</summary>
        Trap,
    }

    /// <param name="Looks">One of these each time; none where it is empty.</param>
    /// <param name="Turns">Between the ways it may face, in degrees; 0 for one that does not turn.</param>
    public sealed record Sign(Kind Kind, string[] Looks, int Turns, Vector2 Sizes);

    private readonly Dictionary<char, Sign> signs = [];

    public Sign? this[char sign] => signs.GetValueOrDefault(sign);

    public static RoomSigns Read(int chapter) {
        var read = new RoomSigns();
        string path = $"Chapter/{chapter}/signs";
        int number = 0;
        foreach (string line in (Resources.Text(path, ".txt") ?? "").Split('\n')) {
            number++;
            string[] words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0] == "#") continue;
            if (words[0].Length != 1 || words.Length < 2 || !Enum.TryParse(words[1], true, out Kind kind)) {
                Resources.ReportError(path + ".txt", number, "expected a sign, what it is, and its looks");
                continue;
            }
            var looks = new List<string>();
            var sizes = Vector2.One;
            int turns = 1;
            for (int i = 2; i < words.Length; i++) {
                if (words[i] == "still") turns = 0;
                else if (words[i] == "square") turns = 90;
                else if (words[i] == "-") looks.Add("");
                else if (words[i] == "size") {
                    i += 2;
                    if (float.TryParse(words.ElementAtOrDefault(i - 1), CultureInfo.InvariantCulture, out float least)
                        && float.TryParse(words.ElementAtOrDefault(i), CultureInfo.InvariantCulture, out float most)) sizes = new(least, most);
                    else Resources.ReportError(path + ".txt", number, "expected two numbers after 'size'");
                }
                else looks.Add(Look(words[i], chapter, kind));
            }
            read.signs[words[0][0]] = new(kind, [.. looks], turns, sizes);
        }
        return read;
    }

    /// <summary>A template of the chapter's own goes before a model.</summary>
    private static string Look(string name, int chapter, Kind kind) =>
        kind == Kind.Trap
            ? "Obstacle/" + name
            : Resources.File($"Chapter/{chapter}/{name}", ".xml") is null ? "Model/Room/" + name : $"Chapter/{chapter}/{name}";
}
