using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All clips of a creature, one a row: alive on the left, then moments from its begin to its end.</summary>
public sealed class Clips : Exhibit {
    private const int Moments = 5;

    /// <summary>Clips lie below Anim as their models do below Model.</summary>
    public override IEnumerable<string> Subjects => Resources.In("Anim", ".anim").Select(p => p["Anim/".Length..]).Where(p => Resources.File("Model/" + p, ".clay") is not null);

    public override void Build() {
        var controller = Animators.Load("Anim/" + Subject);
        var model = Models.Load("Model/" + Subject);
        if (controller is null || model is null) return;
        new Node("Ground").Add<Ground>();
        var clips = controller.Clips.DistinctBy(c => c.Name).ToList();
        float size = Math.Max(2, (model.Max.Y - model.Min.Y) * model.Scale), depth = size * 1.5f;
        View(new(0, size / 2, -(clips.Count - 1) * depth / 2), Math.Max(clips.Count * depth * 0.9f, (Moments + 1) * size * 1.2f) / 2 + 1);
        for (int row = 0; row < clips.Count; row++) {
            for (int column = 0; column <= Moments; column++) {
                var node = new Node(clips[row].Name) { Position = new((column - Moments / 2f) * size, 0, -row * depth), LocalEuler = new(0, 160, 0) };
                node.Add<ModelView>(v => v.Model = model);
                var animator = node.Add<Animator>(a => a.Controller = controller);
                animator.Play(clips[row].Name, 0, column == 0 ? 0 : (column - 1f) / (Moments - 1));
                if (column > 0) animator.Speed = 0;
            }
        }
    }
}
