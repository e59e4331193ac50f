using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>All icons, and what is put together from them.</summary>
public sealed class Icons : Exhibit {
    public override IEnumerable<string> Subjects => ["UIIcon", "UIIcon/Skill", "UIIcon/Prop"];

    public override bool HasSubject => Pictures.In(Subject).Count > 0;

    public override void Build() {
        var grid = Template.FromText("""
            <Canvas name="Canvas">
              <Image color="#2C4372" stretch="all"/>
              <Node name="grid" stretch="all" left="10" right="10" top="10" bottom="10"><has><GridLayout cell="54 54" spacing="4 4"/></has></Node>
            </Canvas>
            """, "Icons").Make().Find("grid")!;
        foreach (string path in Pictures.In(Subject)) {
            new Node(path, grid) { Rect = new Rect() }.Add<Image>(i => { i.Picture = Pictures.Load(path); i.KeepShape = true; });
        }
    }
}
