using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>A room as the hero enters it ("room:Chapter1/Normal/10111"), or leaves it: with "@gate" or "@open" behind it.</summary>
public sealed class Room : Exhibit {
    private const string Maps = "LevelMap/";

    public override float Moment => 1.2f;
    public override IEnumerable<string> Subjects => Resources.In(Maps, ".room").Select(p => p[Maps.Length..]);

    public override bool HasSubject => Resources.File(Maps + Subject.Split('@')[0], ".room") is not null;

    public override void Build() {
        string[] subject = Subject.Split('@');
        var room = Templates.Load(Maps + subject[0])!.Make().Get<LevelFloor>()!;
        StaticGroup<LevelData>.Reload();
        StaticGroup<EnemyData>.Reload();
        var row = StaticGroup<LevelData>.Infos.Values.LastOrDefault(r => subject[0].EndsWith($"/{r.scene}", StringComparison.Ordinal));
        int chapter = subject[0]["Chapter".Length] - '0';
        room.Init(new() { chapter = chapter, type = LevelType.Normal, wave = 1, trap = true }, row?.stage[1] ?? 9, true);
        if (Subject.EndsWith("@open", StringComparison.Ordinal)) room.OpenDoor(isEndless: false);
        View(new(0, 0, subject.Length > 1 ? room.rowCount * LevelFloor.TileDepth - 2 : 12));
        Figure("Model/Hero/RedHood", new(0, 0, subject.Length > 1 ? room.rowCount * LevelFloor.TileDepth - 3 : 1), 0);
        foreach (var (id, place) in row?.monster[0].Zip(room.monsterPos[row.wave - 1]) ?? []) {
            if (StaticGroup<EnemyData>.GetStaticInfoById(id) is not { } enemy) continue;
            var model = Templates.Load($"Monster/{enemy.model}")!.Tree.GetBelow<ModelView>(true)!.Model!;
            Figure(model.Path, place * new Vector3(1, 1, LevelFloor.Stretch), 180);
        }
    }

    private static void Figure(string model, Vector3 at, float yaw) =>
        new Node(model) { Position = at, LocalEuler = new(0, yaw, 0) }.Add<ModelView>(v => v.Model = Models.Load(model));
}
