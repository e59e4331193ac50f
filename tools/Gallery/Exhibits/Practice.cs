using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>
/// The practice hall: a hero to steer among real enemies. A picture or a film of it shows a short play of its own, the same each time;
/// "practice:Alibaba throw close" shows one part of it from near by ("near": less so). Numbers are skills, and with a "p" props:
/// "practice:Alice charge 1005 1007 p1001 near".
/// </summary>
public sealed class Practice : Exhibit {
    private const int Rows = 16;

    // Which keys are held from when on.
    private static readonly Dictionary<string, (float From, Key[] Keys)[]> plays = new() {
        ["fight"] = [(0, []), (0.9f, [Key.D]), (1.5f, []), (2.6f, [Key.A, Key.W]), (3.1f, []), (4.2f, [Key.S]), (4.5f, [Key.D]), (4.8f, [])],
        ["walk"] = [(0, [Key.W]), (0.4f, [Key.D]), (0.9f, [Key.D, Key.S]), (1.3f, [Key.A]), (1.8f, [])],
        ["throw"] = [(0, [Key.W]), (0.2f, [])],
        ["hurt"] = [],
        // Against enemies that stand and hold out: a first attack after a walk, with rage and cards ready.
        ["charge"] = [(0, [Key.W]), (0.3f, [])],
        ["brawl"] = [(0, [Key.W]), (1.1f, [])],
        ["still"] = [(0, [])],
        ["monsters"] = [(0, [])],
    };

    /// <summary>Whose ground the hall has.</summary>
    private int Chapter { get; init; } = 1;

    public override float Moment => 0.1f;
    public override IEnumerable<string> Subjects => [
        "Alibaba fight", "Alibaba walk", "Alibaba throw", "Alibaba hurt", "Alibaba fight 2001 2003 2004 2005 2007 2010 2011", "Alibaba fight p1002", "Alibaba monsters",
        "Alice charge", "Alice charge 1005 1007 1008 1019", "RedHood fight", "RedHood fight 3001 3003 3008 3028 p1003",
        "Elsa fight", "Elsa charge 4010", "Elsa charge 4020", "Bobby charge", "Bobby brawl 5001 5015 5021",
    ];

    public override bool HasSubject => Subject.Split(' ') is [var hero, var play, ..] && Resources.File("Hero/" + hero, ".xml") is not null && plays.ContainsKey(play);

    public override void Build() {
        string[] words = Subject.Split(' ');
        bool isClose = words[^1] is "close" or "near";
        DataCoder.Init();
        StaticText.Init();
        Make($"Chapter/{Chapter}/ground", default);
        var managers = Templates.Load("Prefab/Managers")!.Make();
        managers.Add<MusicManager>();
        managers.Add<ParticleManager>();
        managers.Add<MapManager>(static m => (m.trashPool, m.monsterParent) = (new("TrashPool"), new("Monsters")));
        Hall(managers);
        var screen = new Node("Canvas");
        screen.Add<Canvas>();
        var stick = Templates.Load("Ui/Joystick")!.Make(screen);
        if (isClose) stick.Find("ring")!.Active = false;
        if (words[1] == "monsters") Templates.Load("Prefab/Developer/MonsterTest")!.Make(screen);
        var hero = GameManager.instance.player = Templates.Load("Hero/" + words[0])!.Make(null, static h => h.Position = new(0, 0, 4)).Get<CharacterPlayer>()!;
        var camera = View(new(0, 0, 13));
        if (isClose) {
            camera.Size = words[^1] == "close" ? 5 : 15;
            camera.Node.Add<Follower>(f => f.Hero = hero.Node);
        }
        foreach (var (id, x, z) in ((int, float, float)[])[(1001, -5, 16), (1003, 4, 19), (1002, 0, 22), (1005, 6, 12)])
            EnemyManager.instance.CreateEnemy(new(x, 0, z / LevelFloor.Stretch), id);
        hero.Node.Add<Player>(p => p.Play = plays[words[1]]);
        // A run's start clears what it finds.
        Tween.Timer(hero.UntilGone, 0.05f).OnComplete(() => Prepare(hero, words[1], words[2..]));
    }

    /// <summary>The hall with a hero who only stands there, for exhibits that bring their own enemies.</summary>
    public static CharacterPlayer BuildEmpty(int chapter = 1) {
        new Practice { Subject = "Alibaba still", Chapter = chapter }.Build();
        foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) enemy.Node.DestroyNow();
        var hero = GameManager.instance.player;
        hero.Enabled = hero.Get<FSMPlayerController>()!.Enabled = false;
        return hero;
    }

    private static void Prepare(CharacterPlayer hero, string play, string[] gifts) {
        foreach (string gift in gifts) {
            if (int.TryParse(gift, out int skill)) SkillManager.instance.AddSkill((Skill_Type)skill, isAdd: true, isSave: false);
            else if (int.TryParse(gift.TrimStart('p'), out int prop)) PropManager.instance.AddProp((Prop_Item)prop, isSave: false, isAdd: true);
        }
        if (play is "charge" or "brawl") {
            hero.lastAtkTime = Time.Never;
            hero.Get<BobbyKit>()?.AddRageValue(100);
            foreach (var enemy in EnemyManager.instance.enemyList) {
                enemy.FSMAI.Enabled = false;
                enemy.FSMAI.ChangeStatusImmediately(FSMStatus.Idle, float.PositiveInfinity);
                Tweens.Kill(enemy.FSMAI);
                enemy.maxHp = 3000;
                enemy.SetHp(enemy.maxHp);
            }
        }
        if (play != "hurt") return;
        hero.againstDeath = false;
        Tween.Sequence(hero.UntilGone).Call(0.3f, () => hero.TakeDamage(new(150))).Call(1.2f, () => hero.TakeDamage(new(5000))).Call(3.4f, hero.Resurgence);
    }

    private static void Hall(Node managers) {
        var room = managers.Add<LevelFloor>();
        room.rowCount = Rows;
        room.floorArr = new Floor[Rows, LevelFloor.Columns];
        for (int row = 0; row < Rows; row++)
            for (int col = 0; col < LevelFloor.Columns; col++)
                room.floorArr[row, col] = new Node("Floor") { Position = room.GetPosByValue(row, col) }.Add<Floor>(f => (f.row, f.col) = (row, col));
        NavGrid.Build(LevelFloor.Columns, Rows, new(-10, 0), new(LevelFloor.TileWidth, LevelFloor.TileDepth), static (_, _) => true);
        foreach (int side in (int[])[-1, 1]) new Node("wall") { Position = new(side * 12, 0, 18), Tag = "Wall" }.Add<BoxCollider>(static b => b.Size = new(2, 4, 60));
        foreach (float z in (float[])[-2.5f, 37]) new Node("wall") { Position = new(0, 0, z), Tag = "Wall" }.Add<BoxCollider>(static b => b.Size = new(26, 4, 2));
        foreach (var (x, z) in ((float, float)[])[(-4, 10), (6, 8)]) {
            var rock = new Node("rock") { Position = new(x, 0, z), Layer = BattleLayers.Brrier, Tag = "Brrier" };
            rock.Add<ModelView>(static v => v.Model = Models.Load("Model/Room/Rock"));
            rock.Add<BoxCollider>(static b => b.Size = new(2, 2, 2.34f));
        }
    }

    private sealed class Follower : Component {
        public Node Hero = null!;

        protected override void OnLate() => Node.Position = Hero.Position + new Vector3(0, 1, 0) - Node.Forward * 60;
    }

    /// <summary>Holds the keys of a written play until a person takes over.</summary>
    private sealed class Player : Component {
        public (float From, Key[] Keys)[] Play = [];
        private Key[] held = [];
        private float time;

        protected override void OnFrame() {
            time += Time.Delta;
            Key[] now = [];
            foreach (var (from, keys) in Play) if (time >= from) now = keys;
            if (now == held) return;
            held = now;
            foreach (var key in (Key[])[Key.W, Key.A, Key.S, Key.D]) Input.Tell(key, now.Contains(key));
        }
    }
}
