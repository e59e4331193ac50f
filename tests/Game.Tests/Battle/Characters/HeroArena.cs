/*
 * Adds a playable hero to the arena, with what he needs around him: a joystick, a grid to walk on
 * and the battle record. The constructor makes Alibaba, and a test that wants another hero
 * destroys him and calls Hero() again. Targets and rocks are put in by position, keys are held
 * with Hold(), and skills and props are written straight into their managers.
 */
namespace Lanternwood.Game.Tests;

/// <summary>The arena with a real hero at its entry, steered by keys.</summary>
public abstract class HeroArena : Arena {
    protected readonly CharacterPlayer hero;

    protected HeroArena() {
        GameManager.instance.Node.Add<BattleDataManager>();
        GameManager.instance.Node.Add<ParticleManager>();
        Templates.Load("Ui/Joystick")!.Make(new Node("Canvas").Add<Canvas>().Node);
        // Each cell of the grid can be walked on, and a Barrier put in later is only a collider.
        NavGrid.Build(11, 17, new(-10, 0), new(2, 2.34f), static (_, _) => true);
        hero = Hero("Alibaba");
        // What was logged while setting up is thrown away, so a test can demand that Lines stays
        // empty.
        Lines.Clear();
    }

    /// <summary>
    /// Makes the new hero the player, but doesn't change the field hero. A test that wants dodges
    /// must empty enemyBuffsList first.
    /// </summary>
    protected static CharacterPlayer Hero(string name) {
        var made = Templates.Load("Hero/" + name)!.Make().Get<CharacterPlayer>()!;
        // Chance has no place in these tests.
        made.roleDataInfo.crit = 0;
        LevelManager.instance.enemyBuffsList = [AdditionType.无法闪避];
        made.UpdateCritRate();
        return GameManager.instance.player = made;
    }

    /// <summary>An enemy that stands where it is put and does nothing.</summary>
    protected static CharacterEnemy Target(float x, float z, int hp = 1000) {
        StaticGroup<EnemyData>.Infos[5999] = new() { Id = 5999, type = EnemyType.Light, model = 105, size = 1, hp = hp, ai = [600, 600, 600, 0, 0] };
        return EnemyManager.instance.CreateEnemy(new(x, 0, z / LevelFloor.Stretch), 5999)!.Get<CharacterEnemy>()!;
    }

    protected static void Barrier(float x, float z) =>
        new Node("rock") { Position = new(x, 0, z), Layer = BattleLayers.Brrier, Tag = "Brrier" }.Add<BoxCollider>(static b => b.Size = new(2, 2, 2));

    /// <summary>
    /// Keys that aren't named are released, so Hold() without any lets go of all four.
    /// </summary>
    protected static void Hold(params Key[] keys) {
        foreach (var key in (Key[])[Key.W, Key.A, Key.S, Key.D]) Input.Tell(key, keys.Contains(key));
    }

    /// <summary>
    /// Only the entry is written; figures that depend on it change when the test calls the matching
    /// update.
    /// </summary>
    protected static void Own(Skill_Type skill) => SkillManager.instance.skillTypeDataDic[skill] = new() { skill_Type = skill, skillLevel = 1 };
    protected static void Own(Prop_Item prop, int count = 1) => PropManager.instance.propList[prop] = count;

    protected static List<BulletBase> Shots() => Node.AllInScene<BulletBase>();
}
