namespace Lanternwood.Game;

[Record]
public struct BulletFollowInfo {
    [Authored] public BoolValue canFollow;
    public Node? traget;
}
