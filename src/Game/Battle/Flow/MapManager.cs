namespace Lanternwood.Game;

/// <summary>Holds what a battle is made of: the room, its enemies, what lies on the floor, the heroes.</summary>
public sealed partial class MapManager : Component {
    public static MapManager instance { get; private set; } = null!;

    public Node? mapParent, monsterParent, coinRedHeartParent;
    /// <summary>By role.</summary>
    public List<Node> roleList = [];
    /// <summary>Where spent bullets and effects lie.</summary>
    [Hidden] public Node? trashPool;

    protected override void OnCreated() => instance = this;

    public void ClearTrash() { }
    /// <summary>Keeps areas of one kind from piling up on one spot.</summary>
    public void CheckRepeatedExist(ExplosionBase explosion) { }
}
