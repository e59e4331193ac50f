using System.Globalization;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>All effects of a folder at once, each on a figure of its own. The subject is the moment of the picture.</summary>
public abstract class EffectRows(string folder, string model, float yaw, int columns, float gap) : Exhibit {
    public override float Moment => float.Parse(Subject, CultureInfo.InvariantCulture);

    public override bool HasSubject => float.TryParse(Subject, CultureInfo.InvariantCulture, out _);

    public override void Build() {
        View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        var paths = Resources.In(folder, ".xml");
        for (int i = 0; i < paths.Count; i++) {
            var place = new Vector3((i % columns - (columns - 1) / 2f) * gap, 0, 33 - i / columns * 7);
            var figure = new Node(paths[i]) { Position = place, LocalEuler = new(0, yaw, 0) };
            figure.Add<ModelView>(v => v.Model = Models.Load(model));
            ShowEffect(paths[i], figure);
        }
    }
}
