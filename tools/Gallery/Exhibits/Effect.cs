using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>One effect, again and again; as a picture, five moments of it side by side.</summary>
public sealed class Effect : Exhibit {
    private static readonly float[] moments = [0.06f, 0.14f, 0.28f, 0.5f, 0.8f];

    public override float Moment => moments[^1];
    public override IEnumerable<string> Subjects => Resources.In("Effect", ".xml").Select(p => p["Effect/".Length..]);

    public override void Build() {
        View(new(0, 0, 15), 12);
        Make("Chapter/1/ground", default);
        for (int i = 0; i < moments.Length; i++) {
            var show = new Node("show") { Position = new(-3.3f + i % 2 * 6.6f, 0, 23f - i / 2 * 8.5f) }.Add<Repeat>();
            show.Path = "Effect/" + Subject;
            show.Wait = moments[^1] - moments[i];
        }
    }
}
