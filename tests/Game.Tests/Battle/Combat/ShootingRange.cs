namespace Lanternwood.Game.Tests;

/// <summary>A place to try out shots and blasts: templates by name, walls, a hero who only lends his figures.</summary>
public abstract class ShootingRange : Arena {
    protected readonly CharacterPlayer Hero;

    protected ShootingRange() {
        Hero = new Node("Hero") { Active = false, Tag = "Player" }.Add<CharacterPlayer>();
        GameManager.instance.player = Hero;
    }

    /// <summary>Makes a template that the pool knows by its name.</summary>
    protected static void Kind(string name, string xml) {
        Templates.Define("Bullet/" + name, Template.FromText(xml, "Bullet/" + name));
        int id = StaticGroup<PrefabInfo>.Infos.Count + 10000;
        StaticGroup<PrefabInfo>.Infos[id] = new() { name = name, path = "Bullet/" + name };
    }

    /// <summary>A bullet of a kind made up for the test, with a ball to touch things.</summary>
    protected static void Shot(string name, string type, string layer, string attributes = "", string inside = "") =>
        Kind(name, $"""<{type} layer="{layer}" {attributes}>{inside}<has><Body/><SphereCollider radius=".1" kind="Pass"/></has></{type}>""");

    protected static BulletBase Take(string name, Vector3 at = default, float yaw = 0) =>
        ObjectPool.GetInstance().GetObj(name, at, Space.Yaw(yaw))!.Get<BulletBase>()!;

    protected static void Skill(Skill_Type skill, float basis) => StaticGroup<SkillTableInfo>.Infos[(int)skill] = new() { basis = basis };

    protected static void Wall(Vector3 at, Vector3 size, int layer = BattleLayers.Default) =>
        new Node("wall") { Position = at, Layer = layer, Tag = "Wall" }.Add<BoxCollider>(b => b.Size = size);

    /// <summary>Someone on the hero's side who can be hit.</summary>
    protected static Dummy Friend(int health, Vector3 at) {
        var friend = Fighter(health, at);
        friend.Node.Tag = "Player";
        friend.Node.Layer = BattleLayers.Player;
        return friend;
    }
}
