namespace Lanternwood.Game;

/// <summary>How a bullet looks while the run holds a prop.</summary>
[Record]
public sealed class PropMaterial {
    public Prop_Item prop;
    public Material material = new();
}
