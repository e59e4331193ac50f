using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All enemies and bosses of a chapter, on its ground: "cast:2".</summary>
public sealed class Cast : Exhibit {
    private const int Columns = 3;
    private const float Width = 5.2f, Depth = 6;

    public override IEnumerable<string> Subjects => Resources.In("Chapter", ".txt").Select(static signs => signs.Split('/')[1]);

    public override void Build() {
        StaticGroup<EnemyData>.Reload();
        var cast = StaticGroup<EnemyData>.Infos.Values.Where(row => row.model / 100 == int.Parse(Subject)).OrderBy(static row => row.Id).DistinctBy(static row => row.model).ToList();
        View(new(0, 0, (cast.Count - 1) / Columns * Depth / 2 + 2), 15);
        Make($"Chapter/{Subject}/ground", default);
        foreach (var (i, row) in cast.Index()) {
            var model = Templates.Load($"Monster/{row.model}")!.Tree.GetBelow<ModelView>(true)!.Model;
            var node = new Node("figure") { Position = new((i % Columns - 1) * Width, 0, i / Columns * Depth), LocalEuler = new(0, 170, 0), LocalScale = new(row.size) };
            node.Add<ModelView>(view => (view.Model, view.Glow) = (model, 0.3f));
        }
    }
}
