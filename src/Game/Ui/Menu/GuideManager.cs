namespace Lanternwood.Game;

/// <summary>Darkens the menu but for a circle around one control, points at it, and lets only a tap on that control through.</summary>
public sealed class GuideManager : Component, IPointerClick {
    private const float StepDelay = 0.3f, ShrinkTime = 0.2f, Margin = 30, ArrowDistance = 150, BobSpeed = 200;
    private static readonly string[] keys = ["AccountLv", "UnLockTalent", "UnLockRole"];

    public static GuideManager? instance { get => field.OrNone(); private set; }

    /// <summary>Its tip is at its lower end.</summary>
    [Authored] public Node arrow = null!;
    /// <summary>The controls, in the order of the keys.</summary>
    [Authored] public List<Node> targets = [];
    /// <summary>Keys of the steps still to show.</summary>
    public readonly List<string> nextGuide = [];
    public readonly Dictionary<string, Node> targetDic = [];
    public Node? target;

    private readonly Material material = new() { Kind = "hole" };

    protected override void OnCreated() {
        instance ??= this;
        Node.Active = false;
        Get<Image>()!.Material = material;
        foreach (var (key, control) in keys.Zip(targets)) {
            targetDic[key] = control;
            if (UserDataManager.instance.isNewPlayer) SetGuideUsed(key, false);
        }
    }

    public static void SetGuideUsed(string key, bool status) => DataCoder.SaveValue(UsedKey(key), status);
    public static bool GetGuideUsed(string key) => DataCoder.LoadValue<bool>(UsedKey(key));
    private static string UsedKey(string key) => key + "_isUsed";

    public static Vector2 WordToCanvasPos(Canvas canvas, Vector3 worldPosition) => canvas.Node.ToLocal(worldPosition with { Z = 0 }).AsVector2();

    public void BeginNext() {
        if (nextGuide.Count == 0) return;
        Tween.Timer(Node, StepDelay).OnComplete(() => {
            if (nextGuide is not [var key, ..]) return;
            nextGuide.RemoveAt(0);
            RefreshTarget(targetDic[key]);
        });
    }

    public void RefreshTarget(Node target) {
        Tweens.Kill(Node);
        this.target = target;
        Node.Active = true;
        arrow.Active = false;
        var canvas = Node.GetAbove<Canvas>()!;
        Span<Vector3> corners = stackalloc Vector3[4];
        target.Rect!.Corners(corners);
        var low = WordToCanvasPos(canvas, corners[0]);
        var high = WordToCanvasPos(canvas, corners[2]);
        var centre = (low + high) / 2;
        float diameter = Vector2.Distance(low, high) / 2 + Margin;
        // It begins so wide that it holds the canvas's farthest corner.
        float current = (Vector2.Abs(centre) + canvas.Node.Rect!.Size / 2).Length();
        material["x"] = centre.X;
        material["y"] = centre.Y;
        material["radius"] = current;
        Tween.Timer(Node, ShrinkTime).InSteps()
            .OnUpdate(share => material["radius"] = Space.Lerp(current, diameter, share))
            .OnComplete(() => PointAt(target));
    }

    private void PointAt(Node control) {
        var away = Space.Normalize(Node.Position - control.Position);
        arrow.Active = true;
        arrow.Euler = new(0, 0, MathF.Atan2(-away.X, away.Y) * Space.ToDegrees);
        arrow.Position = control.Position + away * ArrowDistance;
        int steps = 0;
        Tween.Timer(Node, 1).InSteps().Repeat().OnUpdate(() => {
            // A triangle wave of one second about the resting place.
            steps++;
            float phase = (steps * Time.StepLength + 0.25f) % 1;
            arrow.Position = control.Position + away * (ArrowDistance + BobSpeed * (0.25f - MathF.Abs(phase - 0.5f)));
        });
    }

    public void OnPointerClick(PointerEvent e) {
        if (target is null || !Pointer.All(e.Position).Exists(hit => hit.Node == target)) return;
        target.GetBelow<Button>()?.Click();
        Node.Active = false;
    }
}
