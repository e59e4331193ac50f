using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All models of one folder, one a row: from the front, from behind and from the side.</summary>
public sealed class Figures : Exhibit {
    private static readonly float[] turns = [180, 10, 100];

    public override IEnumerable<string> Subjects => Resources.In("Model", ".clay").Where(p => p.Count(c => c == '/') == 2).Select(p => p.Split('/')[1]).Distinct();

    public override void Build() {
        var models = Resources.In("Model/" + Subject, ".clay").Select(Models.Load).ToList();
        Task.WaitAll([.. models.Select(m => m.Prepare())]);
        Make("Chapter/1/ground", default);
        float size = models.Max(m => MathF.Max(m.Max.X - m.Min.X, m.Max.Y - m.Min.Y) * m.Scale) * 1.05f, depth = size * 1.25f;
        View(default, MathF.Max(models.Count * depth * 0.46f, turns.Length * size * 0.9f));
        for (int row = 0; row < models.Count; row++)
            for (int column = 0; column < turns.Length; column++) {
                var node = new Node(models[row].Path) { Position = new((column - 1) * size, 0, ((models.Count - 1) / 2f - row) * depth - size * 0.3f), LocalEuler = new(0, turns[column], 0) };
                node.Add<ModelView>(v => v.Model = models[row]);
            }
    }
}
