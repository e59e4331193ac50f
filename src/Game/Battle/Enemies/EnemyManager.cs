namespace Lanternwood.Game;

/// <summary>Makes the enemies and knows who lives, the nearest first.</summary>
public sealed partial class EnemyManager : Component {
    /// <summary>Until the mist of the door has cleared, and between two of a wave.</summary>
    private const float WaveDelay = 0.12f, WaveGap = 0.05f;
    /// <summary>The radius with which one still fits through a gap of one tile. Elites on foot are drawn wider.</summary>
    private const float WidestElite = LevelFloor.TileWidth * 0.49f;

    public static EnemyManager instance { get; private set; } = null!;

    public List<CharacterEnemy> enemyList = [];
    /// <summary>How far each of them is from the hero.</summary>
    public List<float> enemyDisList = [];
    /// <summary>Places in the list of those in the hero's reach.</summary>
    public List<int> canAtkEnemyIndexList = [];
    /// <summary>When an enemy last came down on the hero's tile.</summary>
    public float lastSkillTime = Time.Never;

    protected override void OnCreated() {
        // A second one in a scene leaves the work to the first.
        if (instance.Alive()) return;
        instance = this;
        StaticGroup<BuffInfo>.Reload();
        StaticGroup<EnemyData>.Reload();
    }

    /// <summary>A new enemy at a spawn point; callers with a place in the room divide its depth by <see cref="LevelFloor.Stretch"/>.</summary>
    public Node? CreateEnemy(Vector3 pos, int id, bool withEntrance = true) {
        var made = MakeEnemy(pos, id);
        if (withEntrance) made?.Get<CharacterEnemy>()!.Enter(delay: 0, opensRoom: false);
        return made;
    }

    private Node? MakeEnemy(Vector3 pos, int id) {
        if (StaticGroup<EnemyData>.GetStaticInfoById(id) is not { } row) {
            Log.Error($"找不到对应怪物: {StaticGroup<EnemyData>.Path} has no row {id}");
            return null;
        }
        if (Templates.Load($"Monster/{row.model}") is not { } template) {
            Log.Error($"找不到对应怪物: there is no Monster/{row.model} for row {id}");
            return null;
        }
        var facing = GameManager.instance.player is { Gone: false, Node: var hero } ? Space.LookRotation((hero.Position - pos).Flat()) : null;
        var made = template.Make(pos with { Z = pos.Z * LevelFloor.Stretch }, facing ?? Quaternion.Identity, MapManager.instance.monsterParent);
        var enemy = made.Get<CharacterEnemy>()!;
        if (enemy.isFixed) made.Forward = -Vector3.UnitZ;
        if (ExTools.HasMethodByList(enemy.moves, nameof(CharacterEnemy.LinearMove)) is not null)
            made.Rotation = Space.Yaw(90 * Rng.Game.Through(0, 3) + 45);
        enemy.data = row;
        enemyList.Add(enemy);
        FindEnemy();
        if (made.Find("model") is { } model) model.LocalScale *= row.size;
        if (made.Get<CapsuleCollider>() is { } body) {
            // A shot must not fly through what is drawn.
            body.Radius *= row.size;
            if (row is { type: EnemyType.Elite, moveType: EnemyMove_Type.Ground }) body.Radius = MathF.Min(body.Radius, WidestElite);
        }
        enemy.RefreshModelInfo();
        Curse(enemy);
        return made;
    }

    private void Curse(CharacterEnemy enemy) {
        var level = LevelManager.instance;
        if (level.curSchemaType == SchemaType.NormalSchema || level.enemyBuffsList.Count == 0) return;
        enemy.onEnemyInitEnd = null;
        foreach (var curse in level.enemyBuffsList) {
            if (BuffInfo.Of(curse) is { target: 1 }) AddEnemyBuff(enemy, curse);
        }
    }

    /// <summary>The buff works from the moment the enemy has its stats.</summary>
    public void AddEnemyBuff(CharacterEnemy characterEnemy, AdditionType additionType) {
        var buff = new AdditionInfo(additionType, 0, float.PositiveInfinity);
        characterEnemy.onEnemyInitEnd += () => characterEnemy.AdditionTrigger(buff);
    }

    /// <summary>A wave: an id for each point, 0 for none.</summary>
    public List<Node> CreateEnemyList(List<Vector3> monsterPos, List<int> iDs) {
        var made = new List<Node>();
        for (int i = 0; i < iDs.Count; i++) {
            if (iDs[i] == 0) continue;
            try {
                if (MakeEnemy(monsterPos[i], iDs[i]) is not { } enemy) continue;
                enemy.Get<CharacterEnemy>()!.Enter(WaveDelay + made.Count * WaveGap, opensRoom: true);
                made.Add(enemy);
            }
            catch (Exception error) { Log.Exception(error, $"找不到对应怪物: {iDs[i]}"); }
        }
        return made;
    }

    /// <summary>Removes the dead from the list and counts the rest.</summary>
    public int GetEnemyCount() {
        for (int i = enemyList.Count - 1; i >= 0; i--) {
            if (enemyList[i] is { Gone: true } or { isDead: true }) RemoveEnemy(i);
        }
        return enemyList.Count;
    }

    public void RemoveEnemy(int index) {
        canAtkEnemyIndexList.Remove(index);
        // Those behind it move up.
        for (int i = 0; i < canAtkEnemyIndexList.Count; i++) {
            if (canAtkEnemyIndexList[i] > index) canAtkEnemyIndexList[i]--;
        }
        enemyList.RemoveAt(index);
        if (index < enemyDisList.Count) enemyDisList.RemoveAt(index);
    }

    public void RemoveEnemy(CharacterEnemy enemy) {
        for (int i = enemyList.Count - 1; i >= 0; i--) {
            if (enemyList[i] == enemy) RemoveEnemy(i);
        }
    }

    public void RemoveAllEnemy() {
        var holder = MapManager.instance.monsterParent;
        for (int i = holder!.Children.Count - 1; i >= 0; i--) holder.Children[i].DestroyNow();
    }

    public void FindEnemy() {
        if (GetEnemyCount() > 0) RefreshCanAtkEnemy();
    }

    /// <summary>Measures the distances and sorts by them, with a stable insertion sort.</summary>
    public void RefreshCanAtkEnemy() {
        enemyDisList.Clear();
        canAtkEnemyIndexList.Clear();
        if (GameManager.instance.player is not { Gone: false } hero) return;
        var from = hero.Node.Position;
        foreach (var enemy in enemyList) enemyDisList.Add(Vector3.Distance(enemy.Node.Position, from));
        for (int i = 1; i < enemyList.Count; i++) {
            for (int j = i; j > 0 && enemyDisList[j] < enemyDisList[j - 1]; j--) {
                (enemyDisList[j], enemyDisList[j - 1]) = (enemyDisList[j - 1], enemyDisList[j]);
                (enemyList[j], enemyList[j - 1]) = (enemyList[j - 1], enemyList[j]);
            }
        }
        for (int i = 0; i < enemyDisList.Count && enemyDisList[i] <= hero.atkDis.finalValue; i++) canAtkEnemyIndexList.Add(i);
    }

    /// <summary>Different curses for a run, drawn from those that are open.</summary>
    public List<AdditionType> RandomBuff(int num) {
        var level = LevelManager.instance;
        var open = new List<AdditionType>();
        foreach (var row in StaticGroup<BuffInfo>.Infos.Values) {
            if (row.isOpen == 0) continue;
            bool isOpen = level.IsEndless ? level.Level >= row.isOpen : level.curSchemaType != SchemaType.NormalSchema;
            if (isOpen) open.Add((AdditionType)row.Id);
        }
        var drawn = new List<AdditionType>();
        while (drawn.Count < num && open.Count > 0) {
            int index = Rng.Game.Below(0, open.Count);
            drawn.Add(open[index]);
            open.RemoveAt(index);
        }
        return drawn;
    }

    public CharacterEnemy? RandomLiveEnemy() => ExTools.Random(enemyList.FindAll(static enemy => enemy is { Gone: false, isDead: false }));
}
