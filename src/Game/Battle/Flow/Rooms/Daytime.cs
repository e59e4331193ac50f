namespace Lanternwood.Game;

/// <summary>The light of a chapter, which changes from its first room to its last, or of one room that has its own.</summary>
public sealed class Daytime : Component {
    private const int RoomsPerDay = 50;

    /// <summary>What the light of each is multiplied by, from the first room (0) to the fiftieth (1).</summary>
    [Authored] public Gradient Sun = Gradient.White, Sky = Gradient.White;

    protected override void OnStart() {
        if (Camera.Main is not { } camera) return;
        bool isHell = LevelManager.instance.Alive() && LevelManager.instance.curSchemaType == SchemaType.HellSchema;
        // A room's own hour goes before that of the ground below it, but in hell it is always the day's last and darkest.
        var hour = isHell ? this : Node.Parent?.GetAbove<Daytime>() ?? this;
        int room = Math.Max(Node.GetAbove<LevelFloor>()?.curLevel ?? 1, 1);
        // In an endless run the next day begins after the fiftieth room.
        float progress = isHell ? 1 : (room - 1) % RoomsPerDay / (RoomsPerDay - 1f);
        camera.Sun = hour.Sun.At(progress);
        camera.Sky = hour.Sky.At(progress);
    }
}
