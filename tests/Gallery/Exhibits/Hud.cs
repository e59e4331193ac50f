using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>What lies over a fight: bars and numbers in the world, the run's level, coins, pause and the stick on the screen.</summary>
public sealed class Hud : Exhibit {
    public override void Build() {
        var camera = View(new(0, 0, 15));
        Make("Chapter/1/ground", default);
        for (int i = 0; i < 10; i++) {
            Vector3 place = new(-7 + i % 4 * 5, 0, 4 + i / 4 * 8);
            var node = new Node("ball") { Position = place + new Vector3(0, 0.9f, 0) };
            node.Add<MeshView>(v => { v.Mesh = Blob.Ball(new(0.9f), Color.Parse("#6CC24A")); });
            var bar = Templates.Load("Ui/HealthBar")!.Make();
            bar.Position = place + new Vector3(0, 3, 0);
            bar.Rotation = camera.Node.Rotation;
            foreach (var image in bar.GetAllBelow<Image>()) if (image.Fill != Fill.Whole) image.Amount = image.Node.Name == "fill" ? 1 - i * 0.09f : 1 - i * 0.06f;
            if (i % 3 != 0) continue;
            var number = Templates.Load("Ui/DamageNumber")!.Make();
            number.Position = place + new Vector3(1, 4.5f, 0);
            number.Rotation = camera.Node.Rotation;
            number.GetBelow<Text>()!.Value = (-64 * (i + 1)).ToString(System.Globalization.CultureInfo.InvariantCulture);
            number.GetBelow<Text>()!.Color = i % 2 == 0 ? Color.White : Color.Parse("#FFC83C");
        }
        Template.FromText("""
            <Canvas name="Canvas">
              <Use name="stick" template="Ui/Joystick"/>
              <Use template="Ui/IconButton" anchor="left top" x="50" y="-54" w="76" h="76" picture="UIFrame/ButtonNight"><Inside node="icon" picture="UIIcon/Pause"/></Use>
              <Use template="Ui/Bar" anchor="top" y="-52" w="380" h="38" value="0.62"><Inside node="fill" picture="UIFrame/BarGold"/><Inside node="label" value="Lv.4" size="25"/></Use>
              <Use template="Ui/Pill" anchor="right top" x="-82" y="-52" w="134"><Inside node="icon" picture="UIIcon/Coin"/><Inside node="label" value="346" right="12"/><Inside node="more" active="false"/></Use>
            </Canvas>
            """, "Hud").Make();
    }
}
