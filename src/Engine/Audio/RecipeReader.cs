using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>
/// Reads a recipe, a line at a time:
/// <code>
/// volume .8  room 1.4  takes 3  length 2  tempo 96  beats 4  settings of the whole
/// voice harp  volume .5  pan -.2  reverb .3  from C3        an instrument; its layers follow
///   pluck  fall 2  low x8>x2  volume .7                     a layer: wave, then words and values
/// part A                                                    notes; without any part the layers sound once
///   chords Dm | Gm | Bb C | Dm                              a bar's entries share it evenly
///   harp   1 2 3 4 | * - . .                                chord tones, whole chord, hold, rest
///   flute  D5 - F5! E5~ | x . D5+A5 .                       notes, loud!, soft~, a hit, two at once
/// order intro A+drums B                                     as written without it; parts joined by + sound together
/// loop A+drums                                              this is music, which starts again there
/// use orchestra                                             takes over the lines of another file beside this one
/// key -3                                                    all notes lower by so many semitones
/// </code>
/// A voice with fewer bars than its part repeats them. What is written twice counts as written last; a voice
/// named again can change its settings alone.
/// </summary>
public sealed class RecipeReader {
    /// <summary>Instruments that several pieces share.</summary>
    private const string VoicesExtension = ".voices";

    private sealed class Part {
        public readonly Dictionary<string, List<Bar>> Bars = [];
        public int Length => Bars.Values.Max(b => b.Count);
    }

    private readonly record struct Bar(int Line, string[] Entries);

    private readonly Recipe recipe;
    private readonly Dictionary<string, Part> parts = [];
    // Small random offsets of timing and strength.
    private readonly Rng humanize = new(7);
    private Voice voice = new("");
    private Part? part;
    private string[] order = [];
    private string? loop;
    private float tempo = 120;
    private int beats = 4, key, filesUsed, line, orderLine;
    private string file = "";
    // A voice taken over from elsewhere keeps its layers until new ones come.
    private bool replaceLayers;
    private Queue<string> words = [];

    private RecipeReader(string path) => recipe = new Recipe { Path = path };

    /// <summary>None, after a complaint that names the line, if something is wrong.</summary>
    public static Recipe? Read(string text, string path) {
        var reader = new RecipeReader(path);
        try { return reader.Read(text); }
        catch (FormatException error) {
            Resources.ReportError(reader.file, reader.line, error.Message);
            return null;
        }
    }

    private Recipe Read(string text) {
        ReadLines(text, recipe.Path + SoundClip.Extension);
        if (recipe.Voices.Count == 0) throw new FormatException("makes no sound");
        if (parts.Count == 0) {
            foreach (var each in recipe.Voices) recipe.Notes.Add(new(each, Note.A4, 0, 0, 1));
        }
        else AddNotes();
        return recipe;
    }

    private void ReadLines(string text, string from) {
        recipe.Source.Append(text);
        var (outerFile, outerLine) = (file, line);
        (file, line) = (from, 0);
        foreach (string row in text.Split('\n')) {
            line++;
            words = new(row.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries).TakeWhile(w => w[0] != '#'));
            while (words.TryDequeue(out string? word)) ReadStatement(word);
        }
        if (outerFile.Length > 0) (file, line) = (outerFile, outerLine);
    }

    private void Use(string name) {
        string path = recipe.Path[..(recipe.Path.LastIndexOf('/') + 1)] + name;
        filesUsed++;
        if (filesUsed > 8) throw new FormatException("uses too many files, or itself");
        foreach (string extension in (string[])[VoicesExtension, SoundClip.Extension])
            if (Resources.Text(path, extension) is { } text) {
                ReadLines(text, path + extension);
                return;
            }
        throw new FormatException($"there is no '{name}' to use");
    }

    private void ReadStatement(string word) {
        if (Enum.TryParse<WaveForm>(word, ignoreCase: true, out var form) && part is null) {
            if (!recipe.Voices.Contains(voice)) recipe.Voices.Add(voice);
            if (replaceLayers) voice.Layers.Clear();
            replaceLayers = false;
            var layer = new Layer(form);
            voice.Layers.Add(layer);
            while (words.TryDequeue(out string? next)) ReadLayerSetting(layer, next);
            if (layer.Sustain > 0 && layer.Release == 0) layer.Release = 0.05f;
            return;
        }
        switch (word) {
            case "volume": recipe.Volume = Number(); return;
            case "room": recipe.Room = Number(); return;
            case "length": recipe.FixedLength = Number(0.01f); return;
            case "takes": recipe.Takes = (int)Number(1); return;
            case "tempo": tempo = Number(1); return;
            case "beats": beats = (int)Number(1); return;
            case "voice": NewVoice(); return;
            case "part":
                part = new Part();
                parts[Word()] = part;
                return;
            case "order":
                order = [.. words];
                words.Clear();
                orderLine = line;
                return;
            case "use": Use(Word()); return;
            case "key": key = (int)Number(-24); return;
            case "loop":
                loop = Word();
                orderLine = line;
                return;
        }
        if (part is null || (word != "chords" && !recipe.Voices.Exists(v => v.Name == word)))
            throw new FormatException($"'{word}' is not known here");
        part.Bars.TryAdd(word, []);
        var bars = part.Bars[word];
        foreach (string bar in string.Join(' ', words).Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            bars.Add(new(line, bar.Split(' ')));
        words.Clear();
    }

    private void NewVoice() {
        string name = Word();
        var known = recipe.Voices.Find(v => v.Name == name);
        voice = known ?? new Voice(name);
        if (known is null) recipe.Voices.Add(voice);
        replaceLayers = known is not null;
        while (words.TryDequeue(out string? word)) {
            switch (word) {
                case "volume": voice.Volume = Number(); break;
                case "pan": voice.Pan = Number(-1); break;
                case "reverb": voice.Reverb = Number(); break;
                case "stray": voice.Stray = Number(); break;
                case "strum": voice.Strum = Number(); break;
                case "from": voice.From = Chord.Key(Word()) ?? throw new FormatException("'from' needs a note"); break;
                default: throw new FormatException($"a voice has no '{word}'");
            }
        }
    }

    private void ReadLayerSetting(Layer layer, string word) {
        switch (word) {
            case "pitch": layer.Pitch = Curve(); break;
            case "volume": layer.Volume = Curve(); break;
            case "at": layer.At = Number(); break;
            case "attack": layer.Attack = Number(0.0005f); break;
            case "hold": layer.Hold = Number(); break;
            case "fall": layer.Fall = Number(0.001f); break;
            case "sustain": layer.Sustain = Number(); break;
            case "release": layer.Release = Number(); break;
            case "glide": layer.Glide = Number(); break;
            case "low": layer.Low = Curve(); break;
            case "high": layer.High = Curve(); break;
            case "band": layer.Band = Curve(); break;
            case "q": layer.Q = Number(0.1f); break;
            case "fm":
                layer.FmRatio = Number();
                layer.FmDepth = Curve();
                break;
            case "vibrato":
                layer.VibratoRate = Number();
                layer.VibratoDepth = Number();
                break;
            case "tremolo":
                layer.TremoloRate = Number();
                layer.TremoloDepth = Number();
                break;
            case "wide": layer.Wide = Number(); break;
            case "pan": layer.Pan = Number(-1); break;
            case "drive": layer.Drive = Number(); break;
            case "repeat":
                layer.Repeat = (int)Number(1);
                layer.Gap = Number();
                break;
            case "fade": layer.Fade = Number(); break;
            case "stray": layer.Stray = Number(); break;
            default: throw new FormatException($"a layer has no '{word}'");
        }
    }

    private string Word() => words.TryDequeue(out string? word) ? word : throw new FormatException("something is missing at the end of the line");

    private float Number(float least = 0) => Number(Word(), least);

    private static float Number(string word, float least) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) && number >= least && number <= 100000 ? number
            : throw new FormatException($"'{word}' must be a number of at least {least}");

    private Curve Curve() {
        string word = Word();
        bool relative = word.StartsWith('x');
        var points = word.Split('>')
            .Select(p => Chord.Key(p) is { } tone ? new Note(voice, tone, 0, 0, 1).Pitch : Number(relative ? p.TrimStart('x') : p, 0));
        return new([.. points], relative);
    }

    private void AddNotes() {
        if (order.Length == 0) order = [.. parts.Keys];
        // Whole samples a bar, so that a loop falls exactly on itself.
        double bar = Math.Round(beats * 60 / tempo * Studio.Rate) / Studio.Rate;
        int start = 0;
        foreach (string name in order) {
            line = orderLine;
            var together = name.Split('+')
                .Select(n => parts.TryGetValue(n, out var known) ? known : throw new FormatException($"there is no part '{n}'")).ToList();
            if (name == loop) recipe.LoopFrom ??= start * bar;
            int length = together[0].Length;
            var chords = together.Select(p => p.Bars.GetValueOrDefault("chords")).FirstOrDefault(c => c is not null);
            foreach (var (instrument, bars) in together.SelectMany(p => p.Bars))
                if (instrument != "chords") AddNotes(recipe.Voices.Find(v => v.Name == instrument)!, bars, chords, start, length, bar);
            start += length;
        }
        line = orderLine;
        if (loop is not null && recipe.LoopFrom is null) throw new FormatException($"'loop {loop}' names no part that is played");
        recipe.ScoreLength = start * bar;
        recipe.Notes.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    private void AddNotes(Voice instrument, List<Bar> bars, List<Bar>? chords, int start, int length, double bar) {
        if (bars.Count == 0) throw new FormatException($"{instrument.Name} has no bars");
        var sounding = new List<int>();
        for (int b = 0; b < length; b++) {
            (line, string[] entries) = bars[b % bars.Count];
            for (int i = 0; i < entries.Length; i++) {
                double place = (double)i / entries.Length;
                double time = (start + b + place) * bar;
                float held = (float)(bar / entries.Length);
                if (entries[i] == "-") {
                    foreach (int note in sounding) recipe.Notes[note] = recipe.Notes[note] with { Held = recipe.Notes[note].Held + held };
                    continue;
                }
                sounding.Clear();
                if (entries[i] == ".") continue;
                float strength = entries[i][^1] switch { '!' => 1.35f, '~' => 0.6f, _ => 1 };
                string[]? harmony = chords?[b % chords.Count].Entries;
                time += instrument.Stray * humanize.Value();
                strength *= 1 - 0.12f * humanize.Value();
                foreach (int tone in Keys(entries[i].TrimEnd('!', '~'), instrument, harmony?[(int)(place * harmony.Length)])) {
                    sounding.Add(recipe.Notes.Count);
                    recipe.Notes.Add(new(instrument, tone, time, held, strength));
                    time += instrument.Strum;
                }
            }
        }
    }

    private IEnumerable<int> Keys(string entry, Voice instrument, string? harmony) =>
        entry == "x" ? [Note.A4] : WrittenKeys(entry, instrument, harmony).Select(k => k + key);

    private static IEnumerable<int> WrittenKeys(string entry, Voice instrument, string? harmony) {
        if (entry == "*" || int.TryParse(entry, out _)) {
            var chord = Chord.Parse(harmony ?? throw new FormatException($"'{entry}' of {instrument.Name} needs chords"))
                ?? throw new FormatException($"'{harmony}' is no chord");
            return entry == "*" ? chord.Close(instrument.From) : [chord.Tone(int.Parse(entry, CultureInfo.InvariantCulture), instrument.From)];
        }
        return entry.Split('+').Select(n => Chord.Key(n) ?? throw new FormatException($"'{n}' of {instrument.Name} is no note"));
    }
}
