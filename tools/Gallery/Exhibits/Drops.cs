using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All that can fall to the floor, and below it what comes down to be touched.</summary>
public sealed class Drops : Exhibit {
    public override void Build() {
        View(new(0, 0, 13), 11);
        Make("Chapter/1/ground", default);
        var drops = Resources.In("Drop", ".xml");
        for (int i = 0; i < drops.Count; i++) Make(drops[i], new(i % 3 * 3 - 3, 0, 21 - i / 3 * 4));
        var events = Resources.In("PropEvent", ".xml");
        for (int i = 0; i < events.Count; i++) Make(events[i], new(i * 3 - 4.5f, 0, 6)).LocalEuler = new(15, 0, 0);
    }
}
