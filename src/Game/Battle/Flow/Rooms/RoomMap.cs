using System.Globalization;
using System.Xml.Linq;

namespace Lanternwood.Game;

/// <summary>
/// A drawn map: one sign a tile, the far end above. It unfolds into a template, either a whole room or a piece of the wood
/// around one, which is two columns wider.
/// </summary>
internal sealed class RoomMap {
    private const int FewestRows = 10, MostRows = Ground.MostRows, Wood = 1;
    private const float Tile = 2;

    private readonly string path, name;
    private readonly RoomSigns signs;
    private readonly bool isRoom;
    private readonly List<string> rows = [];
    /// <summary>The text ids of a guide room, each with the number of rows above it.</summary>
    private readonly List<(string Id, int Row)> lessons = [];
    private int firstRow;
    private bool bounces, wrong;
    /// <summary>The light of sun and sky, where it is not the chapter's.</summary>
    private string[]? hour;
    /// <summary>Multiplies the colours of its models.</summary>
    private string? shade;

    private RoomMap(string path, string name, RoomSigns signs, bool isRoom) =>
        (this.path, this.name, this.signs, this.isRoom) = (path, name, signs, isRoom);

    /// <summary>None, with its faults in the log, if it cannot be played.</summary>
    public static string? Unfold(string text, string path, string name, RoomSigns signs, bool isRoom) {
        var map = new RoomMap(path, name, signs, isRoom);
        map.Read(text);
        return map.wrong ? null : (isRoom ? map.Room() : map.Surroundings()).ToString(SaveOptions.DisableFormatting);
    }

    private void Complain(int line, string what) {
        wrong = true;
        Resources.ReportError(path + RoomMaps.Extension, line, what);
    }

    private void Read(string text) {
        int number = 0;
        int columns = LevelFloor.Columns + (isRoom ? 0 : 2 * Wood);
        bool hasPoints = false;
        foreach (string raw in text.Split('\n')) {
            number++;
            string line = raw.TrimEnd();
            if (line.Length == 0 || line[0] == '#') continue;
            if (line == "bounce") bounces = true;
            else if (line.StartsWith("hour ", StringComparison.Ordinal) && line.Split(' ') is { Length: 3 } colors) hour = colors;
            else if (line.Split(' ') is ["shade", var color]) shade = color;
            else if (line.Split(' ') is ["say", var id]) lessons.Add((id, rows.Count));
            else if (line.StartsWith("from ", StringComparison.Ordinal) && int.TryParse(line.AsSpan(5), CultureInfo.InvariantCulture, out int first))
                firstRow = first;
            else if (line.Length != columns) Complain(number, $"a row has {columns} signs, this one {line.Length}");
            else {
                rows.Add(line);
                foreach (char sign in line) {
                    if (char.IsAsciiDigit(sign) && sign != '0' && isRoom) hasPoints = true;
                    else if (sign != '.' && signs[sign] is null) Complain(number, $"nothing is known by the sign '{sign}'");
                }
            }
        }
        rows.Reverse();
        if (isRoom && rows.Count is < FewestRows or > MostRows) Complain(0, $"a room has {FewestRows} to {MostRows} rows, this one {rows.Count}");
        if (isRoom && !hasPoints) Complain(0, "nobody can appear: there is no 1");
    }

    private XElement Room() {
        XElement barriers = Part("障碍物层");
        // Decoration is placed from the room's middle: the castle's stones count from there.
        float middle = (rows.Count - 1) * Tile / 2;
        XElement deco = Part("底板装饰", Place(0, middle));
        XElement points = Part("怪物出生点");
        XElement traps = Part("陷阱节点");
        var waves = new SortedDictionary<char, List<Vector2>>();
        // From the far end to the entry, as one reads the map.
        for (int row = rows.Count - 1; row >= 0; row--) {
            for (int column = 0; column < LevelFloor.Columns; column++) {
                char sign = rows[row][column];
                string at = Place(column * Tile - 10, row * Tile);
                string fromMiddle = Place(column * Tile - 10, row * Tile - middle);
                if (char.IsAsciiDigit(sign)) {
                    waves.TryAdd(sign, []);
                    waves[sign].Add(new(column * Tile - 10, row * Tile));
                    // Paving and bridges go on under whoever appears there.
                    if (column > 0 && column < LevelFloor.Columns - 1 && rows[row][column - 1] == rows[row][column + 1]) sign = rows[row][column - 1];
                    else if (IsPaved(row - 1, column) && IsPaved(row + 1, column)) sign = rows[row - 1][column];
                    if (signs[sign] is { Kind: RoomSigns.Kind.Deco or RoomSigns.Kind.Paving or RoomSigns.Kind.Bridge } below)
                        deco.Add(Thing(below, fromMiddle, column, row));
                }
                else if (signs[sign] is { } thing) {
                    var parent = thing.Kind switch {
                        RoomSigns.Kind.Barrier or RoomSigns.Kind.Water => barriers,
                        RoomSigns.Kind.Trap => traps,
                        _ => deco,
                    };
                    parent.Add(Thing(thing, parent == deco ? fromMiddle : at, column, row));
                }
            }
        }
        foreach (var (sign, wave) in waves) {
            Spread(wave);
            var group = Part("wave" + sign);
            for (int i = 0; i < wave.Count; i++) group.Add(Part((i + 1).ToString(CultureInfo.InvariantCulture), Place(wave[i].X, wave[i].Y)));
            points.Add(group);
        }
        return new("LevelFloor", new XAttribute("name", name), new XAttribute("rowCount", rows.Count), new XAttribute("isBounceBullet", bounces),
            new XAttribute("wall", "LevelMap/Wall"), new XAttribute("door", "LevelMap/Door"), new XAttribute("wallParent", "墙"),
            Part("底板父节点"), Part("墙"), barriers, deco, points, traps, Lessons(),
            hour is null ? null : new XElement("has", new XElement("Daytime", new XAttribute("sun", hour[1]), new XAttribute("sky", hour[2]))));
    }

    /// <summary>Words on the floor, between the two rows where their line stands in the map.</summary>
    private XElement? Lessons() {
        const float UnitsPerTile = 64;
        if (lessons.Count == 0) return null;
        return new("Use", new XAttribute("name", "新手引导"), new XAttribute("template", "LevelMap/Lessons"), lessons.Select(lesson =>
            new XElement("Use", new XAttribute("name", lesson.Id), new XAttribute("template", "LevelMap/Lesson"),
                new XAttribute("y", (rows.Count - lesson.Row - 0.5f) * UnitsPerTile))));
    }

    private bool IsPaved(int row, int column) => row >= 0 && row < rows.Count && signs[rows[row][column]] is { Kind: RoomSigns.Kind.Paving };

    /// <summary>
    /// Farthest-point ordering. The first stands in the middle, far away: that is where a boss appears. Then always the one farthest from all before,
    /// so that few enemies fill the room as well as many.
    /// </summary>
    private static void Spread(List<Vector2> points) {
        for (int i = 0; i < points.Count; i++) {
            int best = i;
            for (int j = i + 1; j < points.Count; j++) {
                if (Score(points, i, j) > Score(points, i, best)) best = j;
            }
            (points[i], points[best]) = (points[best], points[i]);
        }

        static float Score(List<Vector2> points, int chosen, int at) {
            if (chosen == 0) return points[at].Y - MathF.Abs(points[at].X) * 100;
            float least = float.MaxValue;
            for (int i = 0; i < chosen; i++) least = MathF.Min(least, Vector2.DistanceSquared(points[i], points[at]));
            return least;
        }
    }

    private XElement Thing(RoomSigns.Sign sign, string at, int column, int row) {
        if (sign.Kind == RoomSigns.Kind.Trap) return new("Use", new XAttribute("template", sign.Looks[0]), new XAttribute("at", at));
        var thing = Part(sign.Kind.ToString(), at);
        if (Look(sign, column, row, 0) is { } look) thing.Add(look);
        if (sign.Kind is RoomSigns.Kind.Deco or RoomSigns.Kind.Paving) return thing;
        string tag = sign.Kind == RoomSigns.Kind.Barrier ? "Brrier" : "Water";
        thing.Add(new XAttribute("tag", tag));
        if (sign.Kind == RoomSigns.Kind.Bridge) return thing;
        thing.Add(new XAttribute("layer", sign.Kind == RoomSigns.Kind.Barrier ? BattleLayers.Brrier : BattleLayers.Water));
        // Low enough to be seen and thrown over.
        thing.Add(new XElement("has", new XElement("BoxCollider", new XAttribute("size", $"{Tile} 1 {Tile}"), new XAttribute("center", "0 0.5 0"))));
        return thing;
    }

    private XElement Surroundings() {
        var all = Part(name);
        for (int row = 0; row < rows.Count; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (signs[rows[row][column]] is { } sign && Look(sign, column - Wood, row + firstRow, 0.45f) is { } look) all.Add(look);
        return all;
    }

    /// <summary>The same place always looks the same.</summary>
    private XElement? Look(RoomSigns.Sign sign, int column, int row, float stray) {
        var random = new Rng((ulong)(column * 7919 + row * 104729 + rows.Count * 15485863 + (isRoom ? path[^1] * 31 : 0)));
        random.Value();
        string look = sign.Looks.Length == 0 ? "" : sign.Looks[random.Below(0, sign.Looks.Length)];
        if (look.Length == 0) return null;
        bool isModel = look.StartsWith("Model/", StringComparison.Ordinal);
        // What does not turn faces the field from the side it stands on.
        float yaw = sign.Turns > 0 ? random.Below(0, 360 / sign.Turns) * sign.Turns : column * 2 >= LevelFloor.Columns ? 180 : 0;
        float x = sign.Turns > 0 ? random.Range(-stray, stray) : stray * (yaw == 0 ? 2 : -2);
        float z = random.Range(-stray, stray);
        float size = random.Range(sign.Sizes.X, sign.Sizes.Y);
        string at = stray > 0 ? Place(column * Tile - 10 + x, row * Tile + z) : "0 0 0";
        return new(isModel ? "ModelView" : "Use", new XAttribute("name", look[(look.LastIndexOf('/') + 1)..]),
            new XAttribute(isModel ? "model" : "template", look),
            new XAttribute("at", at), new XAttribute("turn", Place(0, 0, yaw)), new XAttribute("scale", size),
            isModel && shade is not null ? new XAttribute("shade", shade) : null);
    }

    private static XElement Part(string name, string? at = null) =>
        new("Node", new XAttribute("name", name), at is null ? null : new XAttribute("at", at));
    private static string Place(float x, float z, float y = 0) => string.Create(CultureInfo.InvariantCulture, $"{x} {y} {z}");
}
