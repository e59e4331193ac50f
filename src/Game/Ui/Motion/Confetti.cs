namespace Lanternwood.Game;

/// <summary>Scraps of paper that flutter down its rectangle, over and over.</summary>
public sealed class Confetti : Component {
    private static readonly Color[] colors = [
        Color.Parse("#E8433C"), Color.Parse("#FFC83C"), Color.Parse("#4C9CF0"), Color.Parse("#62C24C"), Color.Parse("#FFF3D8"),
    ];

    private sealed record Scrap(Node Node, float Speed, float Start, float Sway);

    [Authored] public int count = 44;

    private readonly List<Scrap> scraps = [];
    private float time;

    protected override void OnCreated() {
        for (int i = 0; i < count; i++) {
            var node = new Node("scrap", Node) { Rect = new() { SizeDelta = new(Rng.Looks.Range(9, 15), Rng.Looks.Range(16, 26)) } };
            node.Add<Image>(image => (image.Color, image.Touchable) = (colors[i % colors.Length], false));
            scraps.Add(new(node, Rng.Looks.Range(0.16f, 0.3f), Rng.Looks.Value(), Rng.Looks.Range(1.5f, 4)));
        }
    }

    protected override void OnFrame() {
        time += ExTools.GetUnScaledDeltaTime();
        var size = Node.Rect!.Size;
        foreach (var (i, scrap) in scraps.Index()) {
            // All begin above the rectangle, so that the first ones arrive as a shower.
            float fallen = time * scrap.Speed - scrap.Start * 0.7f;
            float x = (i + 0.5f) / count - 0.5f;
            scrap.Node.LocalPosition = new(x * size.X + 26 * MathF.Sin(time * scrap.Sway + i),
                (0.5f - (fallen < 0 ? fallen : fallen % 1)) * size.Y, 0);
            scrap.Node.LocalEuler = new(0, 0, time * 60 * scrap.Sway + i * 40);
            // Seen from the edge and from its face in turn.
            scrap.Node.LocalScale = new(1, MathF.Cos(time * scrap.Sway * 2 + i), 1);
        }
    }
}
