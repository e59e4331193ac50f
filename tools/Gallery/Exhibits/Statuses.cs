using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All effects on fighters at once, each on a wolf of its own.</summary>
public sealed class Statuses : Exhibit {
    private const int Columns = 4;

    public override IEnumerable<string> Subjects => ["0.15", "0.35", "0.9"];
    public override float Moment => float.Parse(Subject, System.Globalization.CultureInfo.InvariantCulture);

    public override bool HasSubject => float.TryParse(Subject, System.Globalization.CultureInfo.InvariantCulture, out _);

    public override void Build() {
        BattleLayers.Init();
        View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        var paths = Resources.In("Effect/Npc", ".xml");
        for (int i = 0; i < paths.Count; i++) {
            var wolf = new Node(paths[i]) { Position = new((i % Columns - 1.5f) * 5.4f, 0, 33 - i / Columns * 7), LocalEuler = new(0, 180, 0) };
            wolf.Add<ModelView>(static v => v.Model = Models.Load("Model/Enemy/Wolf"));
            ShowEffect(paths[i], wolf);
        }
    }
}
