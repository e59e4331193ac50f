namespace Lanternwood.Game;

[Record]
public struct BulletFollowInfo {
    [Authored] public BoolValue canFollow;
    [Authored] public Node? traget;
}
