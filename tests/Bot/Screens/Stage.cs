namespace Lanternwood.Bot;

/// <summary>Where the game is when a sample begins.</summary>
public enum Stage {
    /// <summary>The main menu of a returning player with a fresh profile, without pop-ups.</summary>
    Menu,
    /// <summary>The first room of a run in chapter 1.</summary>
    Run,
    /// <summary>The title, with the privacy notice agreed to.</summary>
    Title,
    /// <summary>The title as the saves have it.</summary>
    FirstStart,
}
