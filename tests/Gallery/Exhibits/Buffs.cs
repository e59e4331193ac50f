using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>What buffs look like on a fighter.</summary>
public sealed class Buffs : Exhibit {
    public override float Moment => 1.1f;

    public override void Build() {
        View(new(0, 0, 14));
        new Node("Ground").Add<Ground>();
        int place = 0;
        foreach (string path in Resources.In("Effect/Npc", ".xml")) {
            var at = new Vector3(-7.5f + place % 4 * 5, 0, 30 - place / 4 * 8);
            place++;
            var figure = new Node(path) { Position = at, LocalEuler = new(0, 180, 0) };
            figure.Add<ModelView>(static v => v.Model = Models.Load("Model/Enemy/Slime"));
            Templates.Load(path)!.Make(figure);
            new Node("label", figure) { LocalPosition = new(0, 0, 2.6f), Rotation = Camera.Main!.Node.Rotation }.Add<Canvas>(static c => c.InWorld = true).Node.LocalScale = new(0.03f);
            var text = Template.FromText("""<Text w="200" h="30" size="20"/>""").Make(figure.Find("label"));
            text.Get<Text>()!.Value = path[(path.LastIndexOf('_') + 1)..];
        }
    }
}
