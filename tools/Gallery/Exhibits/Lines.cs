using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>Aiming lines, beams, rings, lightning and a trail.</summary>
public sealed class Lines : Exhibit {
    public override void Build() {
        View(new(0, 0, 15), 14);
        Make("Chapter/1/ground", default);
        Band("aim", l => { l.Points = [new(-6, 0.2f, 5), new(-2, 0.2f, 12), new(-6, 0.2f, 19)]; l.WidthScale = 0.28f; l.Dash = 0.5f; l.StartColor = l.EndColor = Color.Parse("#FF4B3A"); });
        Band("beam", l => { l.Points = [new(-1, 1, 5), new(0, 1, 22)]; l.WidthScale = 0.45f; l.Halo = 2.5f; l.StartColor = Color.Parse("#FFF3C0"); l.EndColor = Color.Parse("#FF6A3A"); });
        Band("ring", l => {
            for (int i = 0; i < 30; i++) l.Points.Add(new Vector3(MathF.Sin(i * MathF.Tau / 30), 0.1f, MathF.Cos(i * MathF.Tau / 30)) * 2.2f + new Vector3(4, 0, 9));
            l.Closed = true;
            l.WidthScale = 0.15f;
            l.StartColor = l.EndColor = Color.Parse("#FF5900");
        });
        Band("lightning", l => {
            var dice = new Rng(3);
            for (int i = 0; i <= 14; i++) l.Points.Add(new(3 + dice.Range(-0.5f, 0.5f), 1, 14 + i * 0.6f));
            l.WidthScale = 0.16f;
            l.Halo = 5;
            l.StartColor = l.EndColor = Color.Parse("#BFE4FF");
        });
        var star = new Node("comet") { Position = new(4, 1, 23) };
        star.Add<MeshView>(v => { v.Mesh = Blob.Ball(new(0.35f), Color.Parse("#FFE27A")); v.Material.Glow = 1; });
        star.Add<Trail>(t => { t.StartWidth = 0.7f; t.Lifetime = 0.5f; t.Halo = 1.5f; t.StartColor = Color.Parse("#FFE27A"); t.EndColor = Color.Parse("#FF5A2000"); });
        star.Add<Circle>();
    }

    private static void Band(string name, Action<Line> setUp) => new Node(name).Add(setUp);

    private sealed class Circle : Component {
        protected override void OnFrame() => Node.Orbit(new(5, 1, 25), Vector3.UnitY, 400 * Time.Delta);
    }
}
