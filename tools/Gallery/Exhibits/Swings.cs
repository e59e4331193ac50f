using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>The heroes' own effects side by side, each around the one who makes them.</summary>
public sealed class Swings : Exhibit {
    private const int Columns = 3;

    public override IEnumerable<string> Subjects => ["0.08", "0.16", "0.3"];
    public override float Moment => float.Parse(Subject, System.Globalization.CultureInfo.InvariantCulture);

    public override bool HasSubject => float.TryParse(Subject, System.Globalization.CultureInfo.InvariantCulture, out _);

    public override void Build() {
        View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        var paths = Resources.In("Effect/Role", ".xml");
        for (int i = 0; i < paths.Count; i++) {
            var hero = new Node(paths[i]) { Position = new((i % Columns - 1) * 7.4f, 0, 33 - i / Columns * 7), LocalEuler = new(0, 130, 0) };
            hero.Add<ModelView>(static v => v.Model = Models.Load("Model/Hero/Alice"));
            Templates.Load(paths[i])!.Make(hero);
        }
    }
}
