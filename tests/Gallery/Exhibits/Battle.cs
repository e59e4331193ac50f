using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The look of play: a hero among enemies and bullets.</summary>
public sealed class Battle : Exhibit {
    public override void Build() {
        View(new(0, 0, 15));
        new Node("Ground").Add<Ground>();
        for (int i = 0; i < 12; i++) {
            var node = new Node("ball") { Position = new(-8 + i % 4 * 5, 0.9f, 4 + i / 4 * 8) };
            node.Add<MeshView>(v => { v.Mesh = Blob.Ball(new(0.8f + i % 3 * 0.3f, 0.9f, 0.8f), Color.Parse(i % 2 == 0 ? "#D63B34" : "#6CC24A")); });
        }
    }
}
