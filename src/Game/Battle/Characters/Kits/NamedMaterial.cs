namespace Lanternwood.Game;

[Record]
public sealed class NamedMaterial {
    [Authored] public string name = "";
    [Authored] public Material material = new();
}
