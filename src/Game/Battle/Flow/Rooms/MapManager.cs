namespace Lanternwood.Game;

/// <summary>Holds what a battle is made of: the room, its enemies, what lies on the floor, the heroes.</summary>
[Order(100)] // The scene's other components must exist before the hero is activated.
public sealed class MapManager : Component {
    private const string Trash = "TrashPool";
    /// <summary>Closer than this, areas of one kind lie on the same spot.</summary>
    private const float SameSpot = 0.3f;

    public static MapManager instance { get; private set; } = null!;

    /// <summary>What lies on the floor flies to places in the world, so its parent stands at the world's origin.</summary>
    [Authored] public Node? mapParent, monsterParent, coinRedHeartParent;
    /// <summary>By role.</summary>
    [Authored] public List<Node> roleList = [];
    /// <summary>The developers' buttons.</summary>
    [Authored] public Node? testGO;
    /// <summary>Where spent bullets and effects lie.</summary>
    public Node? trashPool;
    /// <summary>Areas that act, the newest last.</summary>
    public List<ExplosionBase> explosions = [];

    protected override void OnCreated() {
        instance = this;
        RoomMaps.Init();
        trashPool = Node.Find(Trash) ?? new Node(Trash, Node);
        if (!UserDataManager.instance.Alive() || !GameManager.instance.Alive()) return;
        int role = (int)UserDataManager.instance.PlayerChooseRole.Value - 1;
        if (role < 0 || role >= roleList.Count || roleList[role].Get<CharacterPlayer>() is not { } hero) return;
        GameManager.instance.player = hero;
        hero.Node.Active = true;
    }

    /// <summary>Removes the room's enemies, bullets and effects.</summary>
    public void ClearTrash() {
        if (monsterParent is not null) {
            foreach (var child in monsterParent.Children) {
                if (child.ActiveInTree) child.Destroy();
            }
        }
        foreach (var child in trashPool!.Children) {
            if (!child.ActiveInTree) continue;
            Tweens.Kill(child);
            if (child.Name == BulletDrawer.FormationName) BulletDrawer.Dissolve(child);
            else ObjectPool.GetInstance().RecycleObj(child);
        }
        explosions.Clear();
    }

    /// <summary>Keeps areas of one kind from piling up on one spot: the newest there stays, older ones go.</summary>
    public void CheckRepeatedExist(ExplosionBase explosion) {
        bool hasOne = false;
        for (int i = explosions.Count - 1; i >= 0; i--) {
            var other = explosions[i];
            if (!other.Alive() || !other.Node.ActiveInTree || other == explosion) explosions.RemoveAt(i);
            else if (other.Node.Name == explosion.Node.Name && Vector3.Distance(other.Node.Position, explosion.Node.Position) < SameSpot) {
                if (hasOne) ObjectPool.GetInstance().RecycleObj(other.Node);
                hasOne = true;
            }
        }
        explosions.Add(explosion);
    }
}
