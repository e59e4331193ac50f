namespace Lanternwood.Game;

/// <summary>Asks for attention: three quick swings, a pause, and again. It runs while the game is paused.</summary>
public static class Wiggle {
    private const int Swings = 6;

    public static void Start(Node node, float degrees = 15, float pause = 3) {
        var wiggle = Tween.Sequence(node).Unscaled();
        for (int i = 0; i < Swings; i++) wiggle.Append(Tween.Rotation(node, Space.Turn(0, 0, i % 2 == 0 ? degrees : -degrees), 0.1f));
        wiggle.Append(Tween.Rotation(node, Quaternion.Identity, 0.05f)).Wait(pause).Repeat();
    }

    public static void Stop(Node node) {
        Tweens.Kill(node);
        node.LocalRotation = Quaternion.Identity;
    }
}
