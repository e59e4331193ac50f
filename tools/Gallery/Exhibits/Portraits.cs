using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>Models on a panel: as faces, as whole pictures, alive, and several together.</summary>
public sealed class Portraits : Exhibit {
    public override void Build() {
        var grid = Template.FromText("""
            <Canvas name="Canvas">
              <Image picture="UIFrame/Panel" stretch="all" left="10" right="10" top="10" bottom="10"/>
              <Node name="grid" stretch="all" left="35" right="35" top="40" bottom="600"><has><GridLayout cell="122 122" spacing="8 8"/></has></Node>
              <Image picture="UIFrame/WellNight" x="-170" y="-130" w="300" h="380"/>
              <Figure x="-170" y="-130" w="300" h="380" model="Model/Hero/Alibaba" controller="Anim/Alibaba" yaw="20"/>
              <Figure x="160" y="-130" w="330" h="380" model="Model/Boss/ToadKing" controller="Anim/ToadKing" yaw="-15" pitch="25">
                <ModelView model="Model/Room/Pine" lean="0" at="2.2 0 -2.4" scale="1.6"/>
                <ModelView model="Model/Enemy/Slime" lean="0" at="-1.8 0 1.8"/>
              </Figure>
              <Use template="Ui/Value" y="-460"><Inside node="icon" picture="UIIcon/Heart"/><Inside node="caption" value="Health"/><Inside node="label" value="800"/></Use>
            </Canvas>
            """, "Portraits").Make().Find("grid")!;
        var heroes = Resources.In("Model/Hero", ".clay").Where(static path => !path.EndsWith("Child", StringComparison.Ordinal)).Take(5);
        var models = heroes.Concat(Resources.In("Model/Boss", ".clay").Take(5)).ToList();
        foreach (string path in models.Select(static model => model + "@face").Concat(models))
            new Node(path, grid) { Rect = new Rect() }.Add<Image>(image => image.Picture = Pictures.Load(path));
    }
}
