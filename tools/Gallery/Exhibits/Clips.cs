using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All clips of a creature, one a row: alive on the left, then moments from its begin to its end.</summary>
public sealed class Clips : Exhibit {
    private const int Columns = 6;

    public override IEnumerable<string> Subjects => Resources.In("Anim", ".anim").Select(static p => p["Anim/".Length..]).Where(n => ModelOf(n) is not null);

    /// <summary>The model that bears the clips' name, with their folder if they have one. Bullets and props have no clips.</summary>
    private static string? ModelOf(string name) =>
        Resources.In("Model", ".clay").Where(p => p.EndsWith("/" + name, StringComparison.Ordinal) && p.Split('/')[1] is not ("Bullet" or "Room")).MinBy(static p => p.Count('/'));

    public override void Build() {
        if (Animators.Load("Anim/" + Subject) is not { } controller || ModelOf(Subject) is not { } path) return;
        var model = Models.Load(path);
        model.Prepare().Wait();
        Make("Chapter/1/ground", default);
        var clips = controller.Clips.DistinctBy(c => c.Name).ToList();
        float size = Math.Max(2, (model.Max.Y - model.Min.Y) * model.Scale), depth = size * 1.4f;
        View(new(0, 0, -(clips.Count - 1.5f) * depth / 2), Math.Max(clips.Count * depth / 2, Columns * size * 16 / 9 / 2));
        for (int row = 0; row < clips.Count; row++) {
            for (int column = 0; column < Columns; column++) {
                var node = Pose(model, controller, clips[row].Name, column == 0 ? 0 : (column - 1f) / (Columns - 2), new((column - (Columns - 1) / 2f) * size, 0, -row * depth));
                if (column > 0) continue;
                node.Get<Animator>()!.Speed = 1;
                node.Add<Again>();
            }
        }
    }

    /// <summary>Plays what has ended once more, after a rest.</summary>
    private sealed class Again : Component {
        private float ended;

        protected override void OnFrame() {
            var animator = Get<Animator>()!;
            var state = animator.Current();
            ended = state.Loop || state.Time < 1 ? 0 : ended + Time.Delta;
            if (ended > 0.5f) animator.Play(state.Name, 0, 0);
        }
    }
}
