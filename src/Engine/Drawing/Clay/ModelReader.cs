using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>Reads a model's text; resources/README.md describes it. A wrong line is named and left out.</summary>
internal sealed class ModelReader {
    private const string Palette = "Model/Palette";
    private const int MostLevels = 8;
    private const float Edge = 0.03f, Farthest = 100;

    private sealed class Part {
        public string Name = "", Above = "", Material = "clay";
        public Vector3 At, Turn;
        public readonly List<List<Clay>> Lumps = [];
    }

    /// <summary>A shape whose colours are still names: whoever takes a model over can give them other colours.</summary>
    private readonly record struct Clay(Shape Shape, string Colors, string File, int Line);

    private readonly List<Part> parts = [];
    private readonly Dictionary<string, string> colors = [];
    private readonly int level;
    private float scale = 1, lean, fineness = 1;
    private List<Part> open = [];
    private string file = "";
    private int line;

    private ModelReader(int level) => this.level = level;

    public static Model Read(string text, string path) {
        var reader = new ModelReader(0);
        reader.Lines(path, text);
        return reader.Build(path);
    }

    private void Lines(string path, string text) {
        var (outerFile, outerLine) = (file, line);
        file = path + ".clay";
        line = 0;
        foreach (var row in text.AsSpan().EnumerateLines()) {
            line++;
            var words = new Queue<string>(row.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries).TakeWhile(w => w != "#"));
            if (words.Count == 0) continue;
            try {
                Statement(words);
                if (words.Count > 0) throw new FormatException($"'{words.Peek()}' has no meaning here");
            }
            catch (Exception error) when (error is FormatException or InvalidOperationException) {
                Resources.ReportError(file, line, error is FormatException ? error.Message : "something is missing at the end");
            }
        }
        (file, line) = (outerFile, outerLine);
    }

    private void Statement(Queue<string> words) {
        string word = words.Dequeue();
        switch (word) {
            case "scale": scale = Number(words); break;
            case "lean": lean = Number(words); break;
            case "fine": fineness = Math.Clamp(Number(words), 0.2f, 4); break;
            case "colour": colors[words.Dequeue()] = words.Dequeue(); break;
            case "like": Like(words.Dequeue()); break;
            case "part": open = [Open(words, "", 1)]; break;
            case "pair": open = Pair(words); break;
            case "drop": Drop(words.Dequeue()); break;
            case "take": Take(words.Dequeue(), words.Dequeue()); break;
            case "cut": Add(words.Dequeue(), ShapeUse.Cut, words); break;
            case "paint": Add(words.Dequeue(), ShapeUse.Paint, words); break;
            default: Add(word, ShapeUse.Add, words); break;
        }
    }

    private ModelReader Other(string path) {
        string text = Resources.Text(path, ".clay") ?? throw new FormatException($"there is no model '{path}'");
        if (level == MostLevels) throw new FormatException($"'{path}' goes round in a circle");
        var other = new ModelReader(level + 1);
        other.Lines(path, text);
        return other;
    }

    private void Like(string path) {
        var other = Other(path);
        (scale, lean, fineness) = (other.scale, other.lean, other.fineness);
        parts.AddRange(other.parts);
        foreach (var (name, color) in other.colors) colors.TryAdd(name, color);
    }

    private void Take(string path, string name) {
        var other = Other(path);
        var from = other.parts.Find(p => p.Name == name) ?? throw new FormatException($"'{path}' has no part '{name}'");
        foreach (var part in open) part.Lumps.AddRange(from.Lumps);
        foreach (var (color, value) in other.colors) colors.TryAdd(color, value);
    }

    private void Drop(string name) {
        if (parts.RemoveAll(p => p.Name == name) == 0) throw new FormatException($"there is no part '{name}'");
    }

    private List<Part> Pair(Queue<string> words) {
        var again = new Queue<string>(words);
        var right = Open(words, "R", 1);
        return [right, Open(again, "L", -1)];
    }

    /// <summary>A new part, or one that stands already and goes on.</summary>
    private Part Open(Queue<string> words, string side, float mirror) {
        string name = words.Dequeue() + side;
        var part = parts.Find(p => p.Name == name);
        if (part is null) {
            part = new Part { Name = name };
            parts.Add(part);
        }
        while (words.TryDequeue(out string? word)) {
            switch (word) {
                case "on":
                    string above = words.Dequeue();
                    part.Above = parts.Exists(p => p.Name == above + side) ? above + side : above;
                    if (!parts.Exists(p => p.Name == part.Above && p != part)) {
                        part.Above = "";
                        Resources.ReportError(file, line, $"there is no part '{above}' yet");
                    }
                    break;
                case "at": part.At = Point(words) * new Vector3(mirror, 1, 1); break;
                case "turn": part.Turn = Point(words) * new Vector3(1, mirror, mirror); break;
                case "of": part.Material = words.Dequeue(); break;
                default: throw new FormatException($"'{word}' has no meaning here");
            }
        }
        return part;
    }

    private void Add(string kind, ShapeUse use, Queue<string> words) {
        var numbers = new List<float>();
        while (words.TryPeek(out string? word) && float.TryParse(word, CultureInfo.InvariantCulture, out float number)) {
            numbers.Add(number);
            words.Dequeue();
        }
        if (numbers.Exists(n => !(MathF.Abs(n) <= Farthest))) throw new FormatException($"a number is beyond {Farthest}");
        var shape = NewShape(kind, numbers);
        if (shape.Kind is not (ShapeKind.Rod or ShapeKind.Bow) && MathF.Min(shape.Size.X, MathF.Min(shape.Size.Y, shape.Size.Z)) <= 0)
            throw new FormatException("a size must be above 0");
        string paint = use == ShapeUse.Cut ? "" : words.Dequeue();
        float melt = 0;
        bool twice = false;
        var turn = Quaternion.Identity;
        while (words.TryDequeue(out string? word)) {
            switch (word) {
                case "melt": melt = Number(words); break;
                case "mirror": twice = true; break;
                case "turn": turn = Quaternion.Conjugate(Space.Turn(Point(words))); break;
                default: throw new FormatException($"'{word}' has no meaning here");
            }
        }
        shape = shape with { Use = use, Turn = turn, Melt = melt };
        if (open.Count == 0) throw new FormatException("this stands in no part");
        for (int side = 0; side < open.Count; side++) {
            var lumps = open[side].Lumps;
            if (use != ShapeUse.Add && lumps.Count == 0) throw new FormatException("there is no clay before it");
            if ((use == ShapeUse.Add && melt == 0) || lumps.Count == 0) lumps.Add([]);
            lumps[^1].Add(new Clay(side == 0 ? shape : shape.Mirrored(), paint, file, line));
            if (twice) lumps[^1].Add(new Clay(side == 0 ? shape.Mirrored() : shape, paint, file, line));
        }
    }

    private static Shape NewShape(string kind, List<float> n) {
        return (kind, n.Count) switch {
            ("ball", 4) => Solid(ShapeKind.Ball, new(n[3])),
            ("ball", 6) => Solid(ShapeKind.Ball, Point(3)),
            ("gem", 4) => Solid(ShapeKind.Gem, new(n[3])),
            ("gem", 6) => Solid(ShapeKind.Gem, Point(3)),
            ("box", 6 or 7) => Solid(ShapeKind.Box, Point(3), n.Count == 7 ? n[6] : Edge),
            ("disc", 5 or 6) => Solid(ShapeKind.Disc, new(n[3], n[4], n[3]), n.Count == 6 ? n[5] : Edge),
            ("ring", 5) => Solid(ShapeKind.Ring, new(n[3], n[4], n[3]), n[4]),
            ("rod", 7 or 8) => Long(ShapeKind.Rod, Point(3), n[6]),
            // The middle point is where the bow passes, not where it is drawn to.
            ("bow", 10 or 11) => Long(ShapeKind.Bow, Point(6), n[9]) with { ControlPoint = 2 * (Point(3) - Point(0)) - (Point(6) - Point(0)) * 0.5f },
            ("ball" or "gem" or "box" or "disc" or "ring" or "rod" or "bow", _) =>
                throw new FormatException($"a {kind} does not have {n.Count} numbers"),
            _ => throw new FormatException($"'{kind}' is no shape"),
        };

        Vector3 Point(int first) => new(n[first], n[first + 1], n[first + 2]);
        Shape Solid(ShapeKind solid, Vector3 size, float round = 0) =>
            new() { Kind = solid, At = Point(0), Size = size, Round = MathF.Min(round, MathF.Min(size.X, MathF.Min(size.Y, size.Z))) };
        Shape Long(ShapeKind rod, Vector3 to, float radius) =>
            new() { Kind = rod, At = Point(0), Size = to == Point(0) ? new(0, 1e-4f, 0) : to - Point(0), Round = radius, Round2 = n[^1] };
    }

    private Model Build(string path) {
        var model = new Model(path) { Scale = scale, Lean = lean };
        if (Resources.Text(Palette, ".clay") is { } palette) {
            var shared = new ModelReader(level);
            shared.Lines(Palette, palette);
            foreach (var (name, color) in shared.colors) colors.TryAdd(name, color);
        }
        var built = new List<ModelPart>();
        Vector3 min = new(float.MaxValue);
        Vector3 max = new(float.MinValue);
        foreach (var part in parts) {
            var above = built.Find(p => p.Name == part.Above);
            var joint = part.At + (above?.Joint ?? Vector3.Zero);
            var lumps = part.Lumps.Select(l => new Lump(l.Select(c => Finish(c, joint)), fineness)).ToArray();
            built.Add(new ModelPart(model, built.Count, part.Name, above, joint, Space.Turn(part.Turn), part.Material, lumps));
            foreach (var lump in lumps) {
                min = Vector3.Min(min, lump.Min);
                max = Vector3.Max(max, lump.Max);
            }
        }
        model.Parts = built;
        if (min.X <= max.X) (model.Min, model.Max) = (min, max);
        return model;
    }

    private Shape Finish(Clay clay, Vector3 joint) {
        var shape = clay.Shape.Moved(joint);
        if (clay.Colors.Length == 0) return shape;
        int slash = clay.Colors.IndexOf('/');
        shape.Color = Named(slash < 0 ? clay.Colors : clay.Colors[..slash], clay);
        shape.Color2 = slash < 0 ? shape.Color : Named(clay.Colors[(slash + 1)..], clay);
        return shape;
    }

    private Vector3 Named(string name, Clay clay) {
        // A colour may be another one's name; a circle of names ends as an unknown one.
        string value = name;
        for (int i = 0; i < colors.Count && colors.TryGetValue(value, out string? next); i++) value = next;
        if (value.StartsWith('#') && Color.TryParse(value, out var color)) return new(color.R, color.G, color.B);
        Resources.ReportError(clay.File, clay.Line, $"there is no colour '{value}'");
        return new(1, 0.3f, 0.85f);
    }

    private static float Number(Queue<string> words) {
        string word = words.Peek();
        if (!float.TryParse(word, CultureInfo.InvariantCulture, out float number)) throw new FormatException($"'{word}' is no number");
        words.Dequeue();
        return number;
    }

    private static Vector3 Point(Queue<string> words) => new(Number(words), Number(words), Number(words));
}
