namespace Lanternwood.Game.Tests;

/// <summary>A real room with a hero who stands still at its entry and outlives everything.</summary>
public abstract class EnemyArena : Arena {
    private int lastRow = 5000;
    protected readonly CharacterPlayer hero;

    protected EnemyArena() {
        GameManager.instance.player = hero = Templates.Load("Hero/Alibaba")!.Make().Get<CharacterPlayer>()!;
        hero.Enabled = false;
        hero.Get<FSMPlayerController>()?.Enabled = false;
        hero.maxHp = hero.currentHp = 1_000_000;
        hero.dodge = 0;
        var room = Templates.Load("LevelMap/Chapter1/FirstLevel/10101")!.Make().Get<LevelFloor>()!;
        room.Init(new() { chapter = 1, type = LevelType.Normal, wave = 1 }, 1, false);
        GameManager.instance.SetCurLevelFloor(room);
        Lines.Clear();
    }

    /// <summary>An enemy so far ahead of the hero's entry.</summary>
    protected static CharacterEnemy Enemy(int id, float z = 8) =>
        EnemyManager.instance.CreateEnemy(new(0, 0, z / LevelFloor.Stretch), id)!.Get<CharacterEnemy>()!;
    protected static CharacterEnemy Enemy(EnemyData row, float z = 8) => Enemy(row.Id, z);

    /// <summary>A kind of its own for one test: looks like a slime and does nothing unless told to.</summary>
    protected EnemyData Row(Action<EnemyData> setUp) {
        var row = new EnemyData { Id = ++lastRow, type = EnemyType.Light, model = 105, size = 1, atk = 10, hp = 100, moveType = EnemyMove_Type.Ground, ai = [60, 60, 60, 0, 0] };
        setUp(row);
        return StaticGroup<EnemyData>.Infos[row.Id] = row;
    }

    /// <summary>Reads attack scripts and gives back the last one.</summary>
    protected static SkillGroupInfo Script(string text) {
        SkillSystem.instance.Read(text);
        return SkillSystem.instance.skillGroupInfos[^1];
    }
}
