namespace Lanternwood.Game;

/// <summary>A door that opens when it is told to.</summary>
public sealed class ControllerDoor : Component {
    [Operation] public void OpenDoor() => Get<Animator>()?.SetTrigger("Open");
}
