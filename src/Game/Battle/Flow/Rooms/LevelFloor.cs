using System.Globalization;

namespace Lanternwood.Game;

/// <summary>The room in play: 11 columns of tiles, and as many rows as it is deep, the entry near and the gate far.</summary>
public sealed partial class LevelFloor : Component {
    public const int Columns = 11;
    /// <summary>Width of a tile, and its depth in the world: rooms are built on square tiles and then stretched.</summary>
    public const float TileWidth = 2, TileDepth = TileWidth * Stretch;
    /// <summary>Spawn points are given before the room is stretched by this.</summary>
    public const float Stretch = 1.17f;

    public static LevelFloor instance { get; private set; } = null!;

    [Authored] public int rowCount;
    /// <summary>A bullet that never rests bounces through the room.</summary>
    [Authored] public bool isBounceBullet;
    /// <summary>Templates of the blocks around the field, and of what lets the hero out.</summary>
    [Authored] public Template? wall, door;
    [Authored] public Node? wallParent;
    /// <summary>It stands alone in a scene for tests and sets itself up.</summary>
    public bool isTest;

    /// <summary>By row and column.</summary>
    public Floor[,] floorArr = new Floor[0, 0];
    /// <summary>Where enemies appear, by wave, in the world before the stretch.</summary>
    public List<List<Vector3>> monsterPos = [];
    public LevelData data = new();
    public int curLevel, chapterId;
    /// <summary>A room of a hero's guided first run.</summary>
    public bool isGuide;
    public Node? floorParent, groundParent, barrierParent, abronParent, monsterNode, pitfallNode;
    public Animator? doorAni;
    public Sprite? doorplateSR;
    public Node? doorplateTxtGO, doorplateBossGO;
    public Text? doorplateTxt;

    private static bool InRun => GameManager.instance.Alive() && LevelManager.instance.Alive();

    protected override void OnCreated() {
        instance = this;
        // "10203" is a map of chapter 2.
        if (Node.Name.Length > 2) int.TryParse(Node.Name.AsSpan(1, 2), CultureInfo.InvariantCulture, out chapterId);
        if (Scenes.Active == "SampleScene") isTest = false;
        else if (Scenes.Active == "test") isTest = true;
        if (isTest) Init(new(), level: 2, create_enemy: false);
    }

    public void Init(LevelData levelData, int level, bool create_enemy) {
        data = levelData;
        curLevel = level;
        if (chapterId == 0) chapterId = Math.Max(data.chapter, 1);
        floorParent = Part("底板父节点");
        floorParent.Position = Vector3.Zero;
        monsterNode = Node.Find("怪物出生点");
        if (!isTest && Node.Find("陷阱节点") is { } traps) {
            pitfallNode = traps;
            SpawnPitfall();
            traps.Active = data.trap;
        }
        LookForGuide();
        groundParent = Part("四周环境");
        barrierParent = Part("障碍物层");
        barrierParent.Active = isTest;
        abronParent = Part("底板装饰");
        foreach (var still in new[] { groundParent, barrierParent, abronParent }) still.GetOrAdd<Scenery>();
        for (int i = floorParent.Children.Count - 1; i >= 0; i--) floorParent.Children[i].DestroyNow();
        CreateFloor(data.type, create_enemy);
        SetData(level);
        EventSender.DefaultInstance.Send("CurrentChapter", [chapterId]);
    }

    private Node Part(string name) => Node.Find(name) ?? new Node(name, Node);

    private void SpawnPitfall() {
        if (!InRun || LevelManager.instance.pitfallInfos.GetValueOrDefault(data.scene.ToString(CultureInfo.InvariantCulture)) is not { } traps)
            return;
        foreach (var trap in traps) {
            if (Templates.Load("Obstacle/" + trap.prbName) is not { } template) {
                Log.Error($"{Node.Name}: there is no trap '{trap.prbName}'");
                continue;
            }
            template.Make(pitfallNode, made => {
                made.LocalPosition = trap.pos;
                made.LocalEuler = trap.rotate;
                made.Active = trap.active;
            });
        }
    }

    /// <summary>A room with tutorial texts is a guide room. The red hood's texts count on her first run only.</summary>
    private void LookForGuide() {
        isGuide = false;
        var hero = UserDataManager.instance.Alive() ? UserDataManager.instance.PlayerChooseRole.Value : 0;
        if (Node.Find("新手引导") is { } guide) {
            isGuide = guide.Find("UI_小红帽_完成教学") is null ||
                (hero == PlayerRole.LittleRedRidingHood
                    && SingleDynamicGroup<DynamicRoleState>.Instance.GetInfoById((int)hero) is { isFirstPlay: true });
            if (isGuide) {
                foreach (var text in guide.Children) text.Get<Text>()?.Value = text.Name.ToText();
            }
        }
        if (isTest) return;
        MainGamePanel.instance?.SetExpSliderShow(!isGuide);
        if (!isGuide || data.id is not int id) return;
        int i = UserDataManager.instance.GuideRoleMap.GetValueOrDefault(hero)?.IndexOf(id) ?? -1;
        if (i < 0) return;
        EventTracker.TrackPoint($"{hero}{(UserDataManager.instance.isNewPlayer ? "进入引导" : "换人进入引导")}{i}", true, true);
        Log.Message("进入引导" + i);
    }

    /// <summary>The plate over the gate says which room is next to come, or that a boss waits behind.</summary>
    private void SetData(int level) {
        if (doorplateSR is null) return;
        doorplateSR.Node.Active = level > 0;
        int interval = InRun ? LevelManager.instance.bossLevelInterval : 10;
        bool isBoss = level > 0 && interval > 0 && level % interval == interval - 1;
        if (level > 0) {
            doorplateSR.Picture = Pictures.Load($"Chapter/{chapterId}/{(isBoss ? "doorplate_boss" : "doorplate")}");
            doorplateTxtGO?.Active = !isBoss;
            doorplateBossGO?.Active = isBoss;
        }
        bool isDeep = chapterId == 4 && InRun && !LevelManager.instance.IsEndless;
        doorplateTxt?.Value = (isDeep ? "-" : "") + level.ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="isEndless">The way leads further than to the next room.</param>
    public void OpenDoor(bool isEndless) {
        if (isTest) return;
        if (InRun) RecordPassed();
        doorAni?.SetTrigger(isEndless ? "EndlessLoop" : "OpenDoor" + chapterId);
        wallParent?.Find("upwall_m")?.Active = false;
        wallParent?.Find("upwall_m2")?.Active = false;
        if (curLevel > 0) MusicManager.PlaySoundMustPlay("Sound/sound_door");
        if (InRun) ExitArrows.Show(this, afterBoss: data.type == LevelType.Boss);
    }

    private static void RecordPassed() {
        var run = LevelManager.instance;
        if (GameManager.instance.player.Alive()) GameManager.instance.player.Node.Get<Body>()?.Stop();
        if (run.curSchemaType is SchemaType.NormalSchema or SchemaType.HeroSchema) EventTracker.TrackStageSuccess(run.StageName);
        if (!run.IsEndless) EventTracker.TrackEvent("action", $"{run.chapter}-{run.Level}|{UserDataManager.instance.GameNumber.Value}");
        if (run.Level % 10 == 4) AdsManager.LoadAdsScene("Event Fairy");
        run.SaveAsPassed();
    }

    /// <summary>Does nothing: boxes come with the room's map.</summary>
    public void CreateBox() { }

    /// <summary>
    /// A strong hero runs through a box, a rock or a tree: it bursts into pieces of its colours, and the ground shows no trace of it.
    /// </summary>
    public void BreakBox(Node box) {
        var place = box.Position;
        var burst = ParticleManager.PlayParticle("SpawnExplosion", place, Quaternion.Identity);
        burst?.Find("pieces")?.Get<Particles>()?.Tints = [.. box.GetAllBelow<ModelView>().SelectMany(static view => view.Model?.Colors ?? [])];
        MusicManager.PlaySound("Sound/sound_break");
        box.Destroy();
        if (GetFloorByPos(place) is { } tile) {
            tile.haveBarrier = false;
            NavGrid.SetFree(tile.col, tile.row, true);
        }
        if (PaintedGround is { } ground) PaintLight(ground);
    }
}
