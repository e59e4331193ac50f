/*
 * Builds the world the battle tests run in. The constructor loads the content, sets up layers and
 * pool and hangs the managers on one node, so all of it stands before the body of a derived test
 * class runs. Fighter() then puts bare fighters into that world, and the tests hit them, give them
 * buffs and read their fields. Dummy only writes down a freeze instead of suffering it, so a test
 * can count freezes while the fighter stays free.
 */
namespace Lanternwood.Game.Tests;

/// <summary>A fighter with nothing of its own, to try out what all have in common.</summary>
public sealed class Dummy : CharacterBase {
    public readonly List<string> Calls = [];

    protected override void OnCreated() {
        base.OnCreated();
        hpPrb = Templates.Load("Prefab/EnemyHP");
        Init();
    }

    public override void Freeze(float duration) => Calls.Add($"freeze {duration}");
    /// <summary>
    /// The rate is applied and rounded before the flat part is added: base 100, rate 0.8 and flat 7
    /// give 180 + 7 = 187.
    /// </summary>
    public override void UpdateCharacterDamage() =>
        damageValueInfo.finalValue = (int)MathF.Round((1 + GetRateByKey("Damage")) * damageValueInfo.baseValue) + GetValueByKey("AtkValueUp");
}

/// <summary>A room without walls, with the game's own content and all managers, for fights without a screen.</summary>
public abstract class Arena : GameWorld {
    protected Arena() {
        UseShippedContent();
        BattleLayers.Init();
        ObjectPool.Init();
        StaticGroup<BuffInfo>.Reload();
        var managers = new Node("Managers");
        DataCoder.SaveValue("OldPlayer", true);
        managers.Add<UserDataManager>();
        managers.Add<EquipManager>();
        managers.Add<RoleAttributeUpManager>();
        Bot.Players.ChooseFirstHero();
        managers.Add<GameManager>();
        managers.Add<AdManager>();
        managers.Add<LevelManager>();
        managers.Add<SkillManager>();
        managers.Add<PropManager>();
        managers.Add<EnemyManager>();
        managers.Add<SkillSystem>();
        managers.Add<MapManager>(static m => (m.trashPool, m.monsterParent, m.coinRedHeartParent) = (new("TrashPool"), new("Monsters"), new("Drops")));
        managers.Add<BattleDataManager>();
        managers.Add<LevelFloor>();
    }

    /// <summary>
    /// The node stays off until its children, body, collider and fields are in place, and SetHp
    /// comes after it is turned on. setUp runs after maxHp is set and may overwrite it, but SetHp
    /// still gets the health passed in.
    /// </summary>
    protected static Dummy Fighter(int health = 100, Vector3 at = default, Action<Dummy>? setUp = null) {
        var node = new Node("Dummy") { Position = at, Active = false, Layer = BattleLayers.Enemy, Tag = "Enemy" };
        new Node("muzzle", node);
        new Node("model", node).Add<Animator>();
        node.Add<Body>(static b => b.Mass = 1500);
        node.Add<CapsuleCollider>();
        var fighter = node.Add<Dummy>(d => {
            d.muzzle = node.Find("muzzle");
            d.maxHp = health;
            setUp?.Invoke(d);
        });
        node.Active = true;
        fighter.SetHp(health);
        return fighter;
    }
}
