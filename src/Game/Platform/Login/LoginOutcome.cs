namespace Lanternwood.Game;

/// <summary>How a login from inside the game ended.</summary>
public enum LoginOutcome {
    NotLoggedIn,
    /// <summary>Logged in, but the save was not synchronised.</summary>
    LoggedIn,
    /// <summary>Logged in, and the upload stands.</summary>
    Uploaded,
}
