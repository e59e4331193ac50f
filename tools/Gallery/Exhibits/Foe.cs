using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>One enemy at work against a hero who only stands there: "foe:1006".</summary>
public sealed class Foe : Exhibit {
    public override float Moment => 1;
    public override IEnumerable<string> Subjects {
        get {
            if (StaticGroup<EnemyData>.Infos.Count == 0) StaticGroup<EnemyData>.Reload();
            return StaticGroup<EnemyData>.Infos.Values.Select(static row => row.NormalId.ToString()).Distinct();
        }
    }
    public override bool HasSubject => base.HasSubject || (int.TryParse(Subject, out int id) && StaticGroup<EnemyData>.GetStaticInfoById(id) is not null);

    public override void Build() {
        StaticGroup<EnemyData>.Reload();
        int chapter = StaticGroup<EnemyData>.GetStaticInfoById(int.Parse(Subject))!.model / 100;
        Practice.BuildEmpty(chapter).dodge = 1;
        EnemyManager.instance.CreateEnemy(new(0, 0, 15 / LevelFloor.Stretch), int.Parse(Subject));
        Camera.Main!.Node.Position += new Vector3(0, 0, -2);
        Camera.Main.Size = 16;
    }
}
