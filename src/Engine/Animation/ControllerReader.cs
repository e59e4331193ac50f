using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>
/// Reads the text of clips and controllers. A file's own lines override
/// those of the files it uses.
/// </summary>
internal sealed class ControllerReader {
    /// <summary>A line about states, kept until all clips are known.</summary>
    private sealed record Line(string File, int Number, string Layer, string[] Words, bool Shared);

    private readonly AnimatorController controller;
    private readonly List<Line> states = [], starts = [], transitions = [];
    private readonly List<string> layers = [""], used = [];
    private float? blend;

    private ControllerReader(AnimatorController controller) => this.controller = controller;

    public static AnimatorController Read(string text, string path) {
        var reader = new ControllerReader(new AnimatorController(path));
        reader.ReadFile(text, path, shared: false);
        reader.Build();
        return reader.controller;
    }

    /// <summary>Words between blanks; a name with a blank in it stands in double quotes.</summary>
    private static string[] SplitWords(string line) =>
        [.. line.Split('"').SelectMany(static (piece, i) => i % 2 == 1 ? [piece] : piece.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    private void ReadFile(string text, string path, bool shared) {
        used.Add(path);
        string file = path + Animators.Extension;
        string layer = "";
        var uses = new List<(string Path, int Line)>();
        ClipReader? clip = null;
        int number = 0;
        foreach (string raw in text.Split('\n')) {
            number++;
            string line = WithoutComment(raw);
            if (line.Length == 0) continue;
            string[] words = SplitWords(line);
            try {
                if (words.Contains("->")) {
                    transitions.Add(Statement());
                    continue;
                }
                switch (words[0]) {
                    case "use": uses.Add((Argument(), number)); break;
                    case "clip":
                        clip?.Finish();
                        clip = new ClipReader(words, shared ? null : file, number);
                        controller.ClipList.Add(clip.Clip);
                        break;
                    case "state": states.Add(Statement()); break;
                    case "start": starts.Add(Statement()); break;
                    case "layer":
                        layer = Argument();
                        if (!layers.Contains(layer)) layers.Add(layer);
                        break;
                    case "blend": blend ??= Number(Argument()); break;
                    case "trigger": Declare(Argument(), ParameterKind.Trigger, 0); break;
                    case "bool":
                        Declare(Argument(), ParameterKind.Bool, words.Length > 2 && (bool)Fields.Parse(typeof(bool), words[2])! ? 1 : 0);
                        break;
                    case "float": Declare(Argument(), ParameterKind.Float, words.Length > 2 ? Number(words[2]) : 0); break;
                    default:
                        if (clip is null) throw new FormatException($"'{words[0]}' is no word for this place; a clip must come first");
                        clip.Read(line, words);
                        break;
                }
            }
            catch (Exception error) when (error is FormatException or OverflowException) { Resources.ReportError(file, number, error.Message); }

            Line Statement() => new(file, number, layer, words, shared);
            string Argument() => words.Length > 1 ? words[1] : throw new FormatException($"'{words[0]}' needs a name or number");
        }
        clip?.Finish();
        foreach (var (name, at) in uses) {
            string beside = path[..(path.LastIndexOf('/') + 1)] + name;
            string place = Resources.File(beside, Animators.Extension) is null ? name : beside;
            if (used.Contains(place)) continue;
            if (Resources.Text(place, Animators.Extension) is { } more) ReadFile(more, place, shared: true);
            else Resources.ReportError(file, at, $"there is no '{name}' to use");
        }
    }

    /// <summary>Without comment; a colour's # stands before a letter or digit.</summary>
    private static string WithoutComment(string line) {
        line = line.Trim().Replace('\t', ' ');
        if (line.StartsWith('#')) return "";
        int comment = line.IndexOf("# ", StringComparison.Ordinal);
        return comment < 0 ? line : line[..comment].TrimEnd();
    }

    internal static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"'{text}' is no number");

    private int Declare(string name, ParameterKind kind, float initial) {
        int known = controller.Parameter(name);
        if (known >= 0) return known;
        controller.Parameters.Add(new(name, kind, initial));
        return controller.Parameters.Count - 1;
    }

    private void Build() {
        controller.Blend = blend ?? 0;
        foreach (string name in layers) controller.Layers.Add(new StateLayer { Name = name });
        foreach (var line in states) Try(line, () => AddStates(line));
        // Every clip is a state, if nothing else was said.
        foreach (var clip in controller.ClipList) {
            bool hasState = controller.Layers.Exists(l => l.States.Exists(s => s.Name == clip.Name));
            if (!hasState) controller.Layers[0].States.Add(new State { Name = clip.Name, Clip = clip });
        }
        foreach (var line in starts) {
            var layer = LayerOf(line);
            layer.Start ??= layer.States.Find(s => s.Name == line.Words.ElementAtOrDefault(1));
        }
        var firstClip = controller.ClipList.FirstOrDefault();
        foreach (var layer in controller.Layers) layer.Start ??= layer.States.Find(s => s.Clip == firstClip) ?? layer.States.FirstOrDefault();
        foreach (var line in transitions) Try(line, () => AddTransitions(line));
    }

    private StateLayer LayerOf(Line line) => controller.Layers.Find(l => l.Name == line.Layer)!;

    private static void Try(Line line, Action read) {
        try { read(); }
        catch (Exception error) when (error is FormatException or OverflowException) { Resources.ReportError(line.File, line.Number, error.Message); }
    }

    private void AddStates(Line line) {
        string pattern = line.Words.ElementAtOrDefault(1) ?? throw new FormatException("a state needs a name");
        var layer = LayerOf(line);
        if (!pattern.Contains('*')) {
            Add(pattern, "");
            return;
        }
        foreach (var clip in controller.ClipList) {
            if (MatchWildcard(pattern, clip.Name) is { } star) Add(clip.Name, star);
        }

        void Add(string name, string star) {
            if (!layer.States.Exists(s => s.Name == name))
                layer.States.Add(ReadState(name, [.. line.Words.Skip(2).Select(w => w.Replace("*", star))]));
        }
    }

    private State ReadState(string name, string[] words) {
        var state = new State { Name = name, Clip = controller.Clip(name) };
        for (int i = 0; i < words.Length; i++) {
            switch (words[i]) {
                case "clip":
                    state.Clip = controller.Clip(Next()) ?? throw new FormatException($"there is no clip '{words[i]}'");
                    break;
                case "speed":
                    do {
                        if (float.TryParse(Next(), NumberStyles.Float, CultureInfo.InvariantCulture, out float speed)) state.Speed = speed;
                        else state.SpeedParameter = Declare(words[i], ParameterKind.Float, 1);
                    } while (i + 1 < words.Length && words[i + 1] is not ("clip" or "speed" or "behaviour"));
                    break;
                case "behaviour":
                    var type = TypeNames.Find<StateBehaviour>(Next()) ?? throw new FormatException($"there is no state behaviour '{words[i]}'");
                    var values = new List<(Field, string)>();
                    for (; i + 1 < words.Length && words[i + 1].Split('=', 2) is [var field, var value]; i++)
                        values.Add((Fields.Find(type, field) ?? throw new FormatException($"{type.Name} has no field '{field}'"), value));
                    state.Behaviours = [.. state.Behaviours, () => Make(type, values)];
                    break;
                default: throw new FormatException($"a state has no '{words[i]}'");
            }

            string Next() => ++i < words.Length ? words[i] : throw new FormatException($"'{words[i - 1]}' needs a value");
        }
        return state;
    }

    private static StateBehaviour Make(Type type, List<(Field Field, string Value)> values) {
        var behaviour = (StateBehaviour)Activator.CreateInstance(type)!;
        foreach (var (field, value) in values) field.Set(behaviour, Fields.Parse(field.Type, value));
        return behaviour;
    }

    private void AddTransitions(Line line) {
        string[] words = line.Words;
        if (words.Length < 3 || words[1] != "->") throw new FormatException("a rule looks like this: Idle -> Walk when IsWalk");
        var layer = LayerOf(line);
        string from = words[0];
        string to = words[2];
        string pattern = to.Contains('*') ? to : from;
        if (!pattern.Contains('*')) {
            Add("");
            return;
        }
        foreach (var state in layer.States.ToArray()) {
            if (MatchWildcard(pattern, state.Name) is { } star) Add(star);
        }

        void Add(string star) {
            State? start = from == "any" ? null : Find(from);
            State? end = Find(to);
            if (end is null || (start is null && from != "any")) {
                // A rule from a shared file applies only to controllers that have its states.
                if (!line.Shared && !pattern.Contains('*')) throw new FormatException($"there is no state '{(end is null ? to : from)}'");
                return;
            }
            var transition = new Transition { From = start, To = end, Blend = controller.Blend };
            ReadConditions(transition, [.. words.Skip(3).Select(w => w.Replace("*", star))]);
            layer.Transitions.Add(transition);

            State? Find(string name) => layer.States.Find(s => s.Name == name.Replace("*", star));
        }
    }

    private void ReadConditions(Transition transition, string[] words) {
        var conditions = new List<Condition>();
        for (int i = 0; i < words.Length; i++) {
            if (words[i] is "when" or "and") continue;
            if (words[i] == "over") {
                i++;
                transition.Blend = Number(words.ElementAtOrDefault(i) ?? "");
                continue;
            }
            bool not = words[i] == "not";
            if (not) i++;
            string name = words.ElementAtOrDefault(i) ?? throw new FormatException("'not' needs a name");
            int parameter = Declare(name, ParameterKind.Trigger, 0);
            if (not && controller.Parameters[parameter].Kind == ParameterKind.Trigger)
                throw new FormatException($"'{name}' is a trigger, 'not' needs a bool");
            if (words.ElementAtOrDefault(i + 1) is "=" or ">" or "<") {
                var comparison = words[i + 1] switch { "=" => Comparison.Equal, ">" => Comparison.More, _ => Comparison.Less };
                conditions.Add(new(parameter, comparison, Number(words.ElementAtOrDefault(i + 2) ?? "")));
                i += 2;
            }
            else conditions.Add(new(parameter, not ? Comparison.False : Comparison.True));
        }
        transition.Conditions = [.. conditions];
    }

    /// <summary>The text that * stands for, or none if the name does not fit.</summary>
    private static string? MatchWildcard(string pattern, string name) {
        int star = pattern.IndexOf('*');
        string head = pattern[..star];
        string tail = pattern[(star + 1)..];
        return name.Length >= head.Length + tail.Length
            && name.StartsWith(head, StringComparison.Ordinal)
            && name.EndsWith(tail, StringComparison.Ordinal)
            ? name[head.Length..^tail.Length] : null;
    }
}
