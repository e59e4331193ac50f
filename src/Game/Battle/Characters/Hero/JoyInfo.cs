namespace Lanternwood.Game;

public struct JoyInfo {
    public Joystick? joy;
    /// <summary>Input counts.</summary>
    public bool enable;
    /// <summary>1, or -1 while the hero goes the wrong way.</summary>
    public int symbol;
}
