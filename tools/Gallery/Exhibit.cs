using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery;

/// <summary>
/// One thing to look at. Derive a class in Exhibits/ and it is there, under its own name; an exhibit that shows a piece of
/// content takes its path as <see cref="Subject"/> ("effect:Smoke").
/// </summary>
public abstract class Exhibit {
    public string Subject { get; set; } = "";

    /// <summary>Game seconds that pass before a picture of it is taken.</summary>
    public virtual float Moment => 0.5f;

    /// <summary>Every piece of content it can show; one empty name where it stands for itself.</summary>
    public virtual IEnumerable<string> Subjects => [""];

    /// <summary>Some can show more than the subjects they list.</summary>
    public virtual bool HasSubject => Subjects.Contains(Subject, StringComparer.OrdinalIgnoreCase);

    public abstract void Build();

    /// <summary>Makes an effect outside a battle: one that is also a blast is only seen.</summary>
    public static void ShowEffect(string template, Node parent) => Templates.Load(template)?.Make(parent).Get<ExplosionBase>()?.Enabled = false;

    /// <summary>The battle's camera, looking at a point on the ground.</summary>
    protected static Camera View(Vector3 at, float size = 20.92f) {
        var node = new Node("Camera") { LocalEuler = new(58.7f, 0, 0) };
        node.Position = at - node.Forward * 60;
        return node.Add<Camera>(c => c.Size = size);
    }

    protected static Node Make(string template, Vector3 at, float yaw = 0) {
        var node = Templates.Load(template)?.Make() ?? new Node(template);
        node.Position = at;
        node.LocalEuler = new(0, yaw, 0);
        return node;
    }

    /// <summary>A figure that holds still in the middle of a clip.</summary>
    /// <param name="progress">From 0, its begin, to 1.</param>
    protected static Node Pose(Model model, AnimatorController controller, string clip, float progress, Vector3 at) {
        var node = new Node(clip) { Position = at, LocalEuler = new(0, 160, 0) };
        node.Add<ModelView>(v => v.Model = model);
        var animator = node.Add<Animator>(a => { a.Controller = controller; a.ChangesState = false; });
        animator.Play(clip, 0, progress);
        animator.Speed = 0;
        return node;
    }
}
