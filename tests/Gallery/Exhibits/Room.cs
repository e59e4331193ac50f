using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>A room as the hero enters it ("room:Chapter1/Normal/10111"), or leaves it: with "@gate" or "@open" behind it.</summary>
public sealed class Room : Exhibit {
    private const string Maps = "LevelMap/";

    public override float Moment => 1.2f;
    public override IEnumerable<string> Subjects => Resources.In(Maps, ".room").Select(p => p[Maps.Length..]);

    public override void Build() {
        BattleLayers.Init();
        RoomMaps.Init();
        string[] subject = Subject.Split('@');
        var room = Templates.Load(Maps + subject[0])!.Make().Get<LevelFloor>()!;
        room.Init(new() { chapter = 1, type = LevelType.Normal, wave = 1, trap = true }, subject[0].Contains("BOSS") ? 10 : 9, true);
        if (Subject.EndsWith("@open", StringComparison.Ordinal)) room.OpenDoor(isEndless: false);
        View(new(0, 0, subject.Length > 1 ? room.rowCount * LevelFloor.TileDepth - 2 : 12));
        Figure("Model/Hero/RedHood", new(0, 0, subject.Length > 1 ? room.rowCount * LevelFloor.TileDepth - 3 : 1), 0);
        string[] models = ["Slime", "Shroom", "Wolf", "Beetle", "Stump"];
        for (int i = 0; i < room.monsterPos[0].Count; i++) Figure("Model/Enemy/" + models[i % models.Length], room.monsterPos[0][i] * new Vector3(1, 1, 1.17f), 180);
    }

    private static void Figure(string model, Vector3 at, float yaw) =>
        new Node(model) { Position = at, LocalEuler = new(0, yaw, 0) }.Add<ModelView>(v => v.Model = Models.Load(model));
}
