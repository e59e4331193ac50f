namespace Lanternwood.Game;

public struct JoyInfo {
    public Joystick? joy;
    /// <summary>Input counts.</summary>
    public bool enable;
    /// <summary>1, or -1 while the hero goes the wrong way.</summary>
    public int symbol;
}

/// <summary>The hero's mind is the player's stick: held it walks, let go it attacks.</summary>
public sealed class FSMPlayerController : FSMBaseController {
    [Hidden] public CharacterPlayer player = null!;
    [Hidden] public JoyInfo joyInfo;
    [Hidden] public Vector2 dir;
    /// <summary>The last three states, the oldest first.</summary>
    [Hidden] public List<FSMStatus> stateStack = [];

    public void ChangeStatusByInput() { }
    public void Push() { }
    public void Push(FSMStatus status) { }
}
