namespace Lanternwood.Game;

/// <summary>For developers, who switch it on in the pause panel: skips a room, or shows the frame rate.</summary>
public sealed class DeveloperOverlay : Component {
    [Authored] public Text? frameRate;

    protected override void OnFrame() => frameRate?.Value = $"{1 / MathF.Max(Time.RealDelta, 0.001f):0} FPS";

    [Operation] public void NextLevel() => LevelManager.instance.TestNextLevel();
}
