using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All that can fall to the floor.</summary>
public sealed class Drops : Exhibit {
    public override void Build() {
        View(new(0, 0, 15), 8);
        Make("Chapter/1/ground", default);
        var drops = Resources.In("Drop", ".xml");
        for (int i = 0; i < drops.Count; i++) Make(drops[i], new(i % 3 * 3 - 3, 0, 19 - i / 3 * 4));
    }
}
