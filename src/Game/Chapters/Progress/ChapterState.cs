namespace Lanternwood.Game;

public enum ChapterState {
    /// <summary>The chapter before is not passed in this mode.</summary>
    Locked,
    Open,
    NotReleased,
    Passed,
    /// <summary>Open, but its card has yet to play the unlock animation.</summary>
    JustOpened,
}
