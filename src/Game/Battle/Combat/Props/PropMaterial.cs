namespace Lanternwood.Game;

/// <summary>How a bullet looks while the run holds a prop.</summary>
[Record]
public sealed class PropMaterial {
    [Authored] public Prop_Item prop;
    [Authored] public Material material = new();
}
