namespace Lanternwood.Game;

[Record]
public struct BulletFollowInfo {
    public BoolValue canFollow;
    public Node? traget;
}
