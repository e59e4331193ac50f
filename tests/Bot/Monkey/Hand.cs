namespace Lanternwood.Bot;

/// <summary>The monkey's random presses, drags and Escapes. It favours the widgets that it has pressed least.</summary>
/// <param name="announce">Told of each press before it is made.</param>
internal sealed class Hand(Screen screen, Rng dice, Action<string> announce) {
    /// <summary>A press that quits the game counts as so many: the next start takes as long.</summary>
    private const int QuitWeight = 1000;

    private static readonly string[] waysOut = ["close", "back", "mask", "leave", "no", "ok", "done"];
    private static readonly string[] words = ["LANTERN", "lantern", "", " ", "../..", "{0}<b>", "灯笼", new('9', 80)];

    private readonly Dictionary<string, int> pressCounts = [];

    /// <summary>False, and nothing is done, while no widget can be pressed.</summary>
    public bool Press(bool seeksWayOut) {
        if (FindWidget(seeksWayOut && dice.Chance(0.5f)) is not var (widget, position)) return false;
        // In a room the only button is the pause button, and the floor deserves its share.
        float choice = dice.Value() * (Escort.IsInRoom ? 0.2f : 1);
        // Escape in the menu offers to quit the game, which is no way out.
        if (choice < 0.02f && !seeksWayOut) Escape();
        else if (choice < 0.08f) Drag(AnyPlace());
        else if (choice < 0.15f) Tap("anywhere", AnyPlace());
        else if (choice < 0.17f) TurnWheel(position);
        else Use(widget, position);
        return true;
    }

    public static IEnumerable<string> WithinReach() =>
        WidgetsOnScreen().Where(static widget => PlaceToPress(widget) is not null).Select(static widget => widget.Node.Path).Distinct();

    private void Use(Component widget, Vector2 position) {
        string kind = KindOf(widget);
        if (widget is IDrag) Drag(position);
        else Tap(widget.Node.Path, position);
        pressCounts[kind] = pressCounts.GetValueOrDefault(kind) + (Loop.QuitAsked ? QuitWeight : 1);
        if (widget is InputField) screen.Type(words[dice.Below(0, words.Length)]);
    }

    private void Escape() {
        announce("Escape");
        screen.Press(Key.Escape);
    }

    private void Tap(string what, Vector2 position) {
        bool isDouble = dice.Chance(0.06f);
        announce(isDouble ? what + " twice" : what);
        screen.TapAt(position, holdSeconds: dice.Chance(0.02f) ? 1 : 0);
        if (!isDouble) return;
        screen.Frames(dice.Below(0, 12));
        if (!Loop.QuitAsked) screen.TapAt(position);
    }

    private void Drag(Vector2 from) {
        announce("a drag");
        screen.Drag(from, AnyPlace(), frames: 4);
    }

    private void TurnWheel(Vector2 position) {
        announce("the wheel");
        Input.Tell(position, touching: false);
        Input.TellWheel(dice.Through(-5, 5));
        screen.Frames(1);
    }

    private (Component Widget, Vector2 Position)? FindWidget(bool prefersWayOut) {
        var widgets = WidgetsOnScreen();
        dice.Shuffle(widgets);
        var kinds = widgets.GroupBy(KindOf)
            .OrderByDescending(kind => prefersWayOut && LeadsOut(kind.First()))
            .ThenBy(kind => dice.Value() * MathF.Sqrt(1 + pressCounts.GetValueOrDefault(kind.Key)));
        foreach (var widget in kinds.SelectMany(static kind => kind)) {
            if (PlaceToPress(widget) is { } position) return (widget, position);
        }
        return null;
    }

    private static List<Component> WidgetsOnScreen() => Node.AllInScene<Component>().FindAll(static widget =>
        widget is IPointerClick or IPointerDown && widget.Active && (widget.Node.Name == "mask" || HitTest.IsOnScreen(HitTest.Middle(widget.Node))));

    private static Vector2? PlaceToPress(Component widget) {
        if (HitTest.Obstacle(widget.Node, out var position) is null) return position;
        // A list is dragged by its rows.
        return widget is ScrollView && Pointer.All(position) is [var top, ..] && top.Node.GetAbove<ScrollView>() == widget ? position : null;
    }

    /// <summary>The witch lets nobody go who has chosen a ware, until he puts it back.</summary>
    private static bool LeadsOut(Component widget) => waysOut.Contains(widget.Node.Name) || widget.Node.Find("ware/Img_勾")?.Active == true;

    /// <summary>The rows of a list are of one kind, and together as likely as one widget. The answers to different questions are not.</summary>
    private static string KindOf(Component widget) => widget.Node.Path + (Screen.Top as AlertPanel)?.title.Value;

    /// <summary>Also in the bars that a wide window has beside the picture.</summary>
    private Vector2 AnyPlace() => new(dice.Range(-0.1f, 1.1f) * Canvas.Width, dice.Range(0, Canvas.Height));
}
