namespace Lanternwood.Game;

/// <summary>The hour of the day in a chapter, or in one room of it: the light changes as soon as the hero is there.</summary>
public sealed class Daytime : Component {
    /// <summary>What the light of each is multiplied by.</summary>
    [Authored] public Color Sun = Color.White, Sky = Color.White;

    protected override void OnStart() {
        // A room's own hour goes before that of the ground below it.
        var hour = Node.Parent?.GetAbove<Daytime>() ?? this;
        if (Camera.Main is { } camera) (camera.Sun, camera.Sky) = (hour.Sun, hour.Sky);
    }
}
