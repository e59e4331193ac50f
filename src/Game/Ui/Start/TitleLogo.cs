namespace Lanternwood.Game;

/// <summary>The game's name on an arc, letter by letter. They pop in one after the other and then float a little. Each "o" is a lantern.</summary>
public sealed class TitleLogo : Component {
    private const float PopTime = 0.35f, Stagger = 0.06f, FloatTime = 1.7f;

    [Authored] public string Key = "";
    /// <summary>One letter, to copy.</summary>
    [Authored] public Text Letter = null!;
    [Authored] public Image Lantern = null!;
    /// <summary>Widest it may get.</summary>
    [Authored] public float Width = 640;
    /// <summary>How much lower the ends hang than the middle.</summary>
    [Authored] public float Sag = 34;

    protected override void OnStart() {
        var parts = Key.ToText().Select(MakeLetter).ToList();
        float width = parts.Sum(WidthOf);
        float scale = MathF.Min(1, Width / width);
        float left = -width / 2;
        Node.LocalScale = new(scale);
        for (int i = 0; i < parts.Count; i++) {
            float share = (left + WidthOf(parts[i]) / 2) / (width / 2);
            left += WidthOf(parts[i]);
            Place(parts[i], new(share * width / 2, -share * share * Sag, 0), -share * Sag / width * 4 * Space.ToDegrees, i);
        }
    }

    private Node MakeLetter(char character) {
        bool isLantern = character == 'o';
        var part = (isLantern ? Lantern.Node : Letter.Node).Copy(Node);
        if (!isLantern) {
            var text = part.Get<Text>()!;
            text.Value = character.ToString();
            part.Rect!.Size = new(text.PreferredWidth, text.PreferredHeight);
        }
        part.Active = true;
        return part;
    }

    private static float WidthOf(Node part) => part.Rect!.Size.X;

    private static void Place(Node part, Vector3 at, float roll, int index) {
        part.LocalPosition += at;
        part.LocalEuler = new(0, 0, roll);
        part.LocalScale = Vector3.Zero;
        Tween.Scale(part, 1, PopTime).Ease(Ease.OutBack).Delay(0.2f + index * Stagger).Unscaled();
        Tween.LocalPosition(part, Axis.Y, part.LocalPosition.Y + 7, FloatTime)
            .Ease(Ease.InOutSine)
            .Delay(index * 0.13f)
            .Repeat(backAndForth: true).Unscaled();
    }
}
