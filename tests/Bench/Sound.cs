using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>
/// What a player hears, from the game's own mixer and without a device: the first title, nine fights late in a run, and a visit to the menu.
/// The music should lie 4 to 6 dB under the whole, and the limiter should have little to do. "Sound DIR" writes all of it there to listen to.
/// </summary>
public sealed class Sound : IBench {
    private const int FirstRoom = 36, LastRoom = 41, Skills = 12, Health = 1_000_000;
    private const int Pieces = 20, Materials = 20, Coins = 20_000, Diamonds = 3000;
    private const float TitleSeconds = 20;
    private static readonly (int Chapter, PlayerRole Hero)[] fights = [
        (1, PlayerRole.ALIBABA), (1, PlayerRole.Bobby), (2, PlayerRole.ALICE), (3, PlayerRole.Elsa), (4, PlayerRole.LittleRedRidingHood),
        (5, PlayerRole.Bobby), (6, PlayerRole.ALIBABA), (7, PlayerRole.ALICE), (7, PlayerRole.Elsa),
    ];

    private readonly Mixer mixer = new();
    private readonly List<Recording> recordings = [];
    private Recording? recording;

    public void Run() {
        string data = Directory.CreateTempSubdirectory("lanternwood-sound-").FullName;
        TestGame.Start(data, seed: 1);
        Loop.Draw = null;
        Sounds.Open(mixer);
        Sounds.PrepareEffects().Wait();
        using (var journey = new Journey(skipsStartUp: false) { IsImmortal = true, Player = Walker.Careful, EachFrame = Listen }) {
            Record("first title", () => journey.Screen.Wait(TitleSeconds));
            journey.Screen.SkipStartUp();
            foreach (var (chapter, hero) in fights) {
                Enter(journey, chapter, hero);
                Record($"chapter {chapter}, {hero}", () => journey.Play(LastRoom));
                journey.Leave();
            }
            Players.Finish(2);
            Gear.GiveAssortment(Pieces);
            Gear.GiveMaterials(Materials, Materials, Coins);
            UserDataManager.instance.DiamondValue = Diamonds;
            Record("menu", () => new Chores(new(journey.Screen, []), favourite: null).DoAll());
            Console.WriteLine($"sound: {recordings.Max(static r => r.DipsPerMinute):0} dips a minute, peak {recordings.Max(static r => r.Peak):0.0} dB, errors: {journey.Errors.Count}");
        }
        Directory.Delete(data, recursive: true);
    }

    private void Record(string name, Action play) {
        string? folder = Environment.GetCommandLineArgs().ElementAtOrDefault(2);
        using (recording = new(mixer, folder is null ? null : Path.Combine(folder, name + ".wav"))) play();
        Console.WriteLine($"{name,-32} {recording}");
        recordings.Add(recording);
        recording = null;
    }

    private void Listen() {
        // The bench runs faster than a piece of music is rendered.
        MusicManager.backMusicSource?.Clip?.Prepare().Wait();
        recording?.Take();
    }

    /// <summary>A hero as strong as the chapter expects, with skills, in a late room.</summary>
    private static void Enter(Journey journey, int chapter, PlayerRole role) {
        Players.Choose(role);
        journey.Begin(chapter);
        LevelManager.instance.Level = FirstRoom - 1;
        var hero = GameManager.instance.player;
        hero.baseMaxHp = Health;
        hero.damageValueInfo.baseValue = ChapterManager.Row(chapter)!.heroAtk[0];
        hero.UpdateAllStats();
        var skills = SkillManager.instance;
        for (int i = 0; i < Skills; i++) {
            var pool = skills.SkillPool([.. StaticGroup<SkillTableInfo>.Infos.Values.Select(static row => row.type)], role, isEvent: true);
            skills.AddSkill(pool[Rng.Game.Below(0, pool.Count)], isAdd: true, isSave: false);
        }
        journey.Play(FirstRoom);
    }
}
