namespace Lanternwood.Engine;

/// <summary>Nothing below it is seen or touched outside its rectangle.</summary>
public sealed class Mask : Component {
    [Authored] public float Radius;
}
