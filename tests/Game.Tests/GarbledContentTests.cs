namespace Lanternwood.Game.Tests;

/// <summary>All shipped content, each file cut short or garbled somewhere: whatever it says then, it is named and the game goes on.</summary>
public sealed class GarbledContentTests : GameWorld {
    private const string Noise = "<>\"'|;:,.#-+*/()[]{}= \n\t0917eaxé";

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Nothing_in_a_file_can_end_the_game(ulong seed) {
        // Which errors come depends on where the dice hit.
        ExpectErrors("");
        string root = Resources.Locate(), garbled = Folder("garbled");
        string[] files = [.. Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(root, f)).Order(StringComparer.Ordinal)];
        foreach (string file in files) {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(garbled, file))!);
            // Dice of its own for each file, so that a new file does not change what happens to the others.
            var dice = new Rng(file.Aggregate(seed, static (hash, letter) => hash * 31 + letter));
            File.WriteAllText(Path.Combine(garbled, file), Garble(File.ReadAllText(Path.Combine(root, file)), dice));
        }
        Loop.Init(garbled, seed);
        BattleLayers.Init();
        RoomMaps.Init();
        var templates = new List<Template>();
        foreach (string file in files) {
            string path = Path.ChangeExtension(file, null).Replace('\\', '/');
            switch (Path.GetExtension(file)) {
                case ".clay": await Models.Load(path).Prepare(); break;
                case ".anim": Animators.Load(path); break;
                case SoundClip.Extension: SoundClip.Load(path); break;
                case ".svg" or ".frame": Pictures.Draw(Pictures.Load(path)!, 0.2f).Dispose(); break;
                case ".json": DataCoder.GetJsonFromAssetsResources(path); break;
                case ".xml" or RoomMaps.Extension:
                    if (Templates.Load(path) is { Tree: not null } template) templates.Add(template);
                    break;
            }
        }
        // Anything longer than a line is an exception that nobody expected.
        Assert.DoesNotContain(Lines, static l => l.Contains("\n   at "));
        Assert.All(Lines, static l => Assert.Matches(@"^([^:]+\.\w+(:\d+)?: |there is no sound )", l));

        // Whatever the game's own code makes of it, no frame breaks off.
        foreach (var template in templates) template.Make();
        Loop.Run(0.5f);
    }

    /// <summary>Cuts it short, or exchanges or drops a few signs.</summary>
    private static string Garble(string text, Rng dice) {
        if (text.Length < 2) return text;
        if (dice.Chance(0.3f)) return text[..dice.Below(0, text.Length)];
        var signs = text.ToList();
        for (int i = dice.Through(1, 4); i > 0 && signs.Count > 1; i--) {
            int at = dice.Below(0, signs.Count);
            if (dice.Chance(0.3f)) signs.RemoveRange(at, Math.Min(dice.Through(1, 30), signs.Count - at));
            else signs[at] = Noise[dice.Below(0, Noise.Length)];
        }
        return string.Concat(signs);
    }
}
