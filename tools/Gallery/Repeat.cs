using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>Makes a template after a while, and every two seconds anew.</summary>
public sealed class Repeat : Component {
    public string Path = "";
    public float Wait;

    protected override void OnFrame() {
        Wait -= Time.Delta;
        if (Wait > 0) return;
        Wait = 2;
        foreach (var child in Node.Children) child.Destroy();
        Exhibit.ShowEffect(Path, Node);
    }
}
