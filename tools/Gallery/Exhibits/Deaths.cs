using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>How each enemy and boss of a chapter dies, one a row, from the first moment to the last: "deaths:2".</summary>
public sealed class Deaths : Exhibit {
    private const int Moments = 7;
    private const float Width = 3.2f, Depth = 3.3f, Height = 1.9f;

    public override IEnumerable<string> Subjects => Resources.In("Chapter", ".txt").Select(static signs => signs.Split('/')[1]);

    public override void Build() {
        StaticGroup<EnemyData>.Reload();
        var models = StaticGroup<EnemyData>.Infos.Values.Select(static row => row.model).Where(model => model / 100 == int.Parse(Subject)).Distinct().Order().ToList();
        View(new(0, 0, (models.Count - 1) * Depth / 2 + 0.8f), MathF.Max((models.Count + 0.5f) * Depth * 0.43f, Moments * Width * 0.89f));
        Make($"Chapter/{Subject}/ground", default);
        foreach (var (row, number) in models.Index()) {
            var template = Templates.Load($"Monster/{number}")!.Tree;
            if (template.GetBelow<ModelView>(true) is not { Model: { } model } || template.GetBelow<Animator>(true) is not { Controller: { } controller }) continue;
            model.Prepare().Wait();
            for (int i = 0; i < Moments; i++) {
                var node = Pose(model, controller, "Dead", i / (Moments - 0.7f), new((i - (Moments - 1) / 2f) * Width, 0, row * Depth));
                node.LocalScale = new(Height / (MathF.Max(model.Max.Y - model.Min.Y, (model.Max.X - model.Min.X) * 0.7f) * model.Scale));
            }
        }
    }
}
