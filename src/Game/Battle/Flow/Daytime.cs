namespace Lanternwood.Game;

/// <summary>The hour of the day in a chapter: the light changes as soon as the hero is there.</summary>
public sealed class Daytime : Component {
    /// <summary>What the light of each is multiplied by.</summary>
    public Color Sun = Color.White, Sky = Color.White;

    protected override void OnStart() {
        if (Camera.Main is { } camera) (camera.Sun, camera.Sky) = (Sun, Sky);
    }
}
