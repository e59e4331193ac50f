namespace Lanternwood.Game;

/// <summary>Behind the gate of a room: whoever touches it leaves.</summary>
public sealed class Door : Component {
}
