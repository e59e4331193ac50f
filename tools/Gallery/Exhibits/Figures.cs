using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All models of one folder, each from the front, from behind and from the side.</summary>
public sealed class Figures : Exhibit {
    private static readonly float[] turns = [180, 10, 100];

    public override IEnumerable<string> Subjects => Resources.In("Model", ".clay").Where(p => p.Count(c => c == '/') == 2).Select(p => p.Split('/')[1]).Distinct();

    public override void Build() {
        var models = Resources.In("Model/" + Subject, ".clay").Select(Models.Load).ToList();
        Task.WaitAll([.. models.Select(m => m.Prepare())]);
        Make("Chapter/1/ground", default);
        float size = models.Max(m => MathF.Max(m.Max.X - m.Min.X, m.Max.Y - m.Min.Y) * m.Scale) * 1.05f, depth = size * 1.25f;
        int blocks = models.Count > 8 ? 2 : 1, rows = (models.Count + blocks - 1) / blocks, columns = blocks * turns.Length;
        View(default, MathF.Max(rows * depth * 0.46f, columns * size * 0.9f));
        for (int i = 0; i < models.Count * turns.Length; i++) {
            int model = i / turns.Length, row = model / blocks, column = i % columns;
            var node = new Node(models[model].Path) { Position = new((column - (columns - 1) / 2f) * size, 0, ((rows - 1) / 2f - row) * depth - size * 0.3f), LocalEuler = new(0, turns[i % turns.Length], 0) };
            node.Add<ModelView>(v => v.Model = models[model]);
        }
    }
}
