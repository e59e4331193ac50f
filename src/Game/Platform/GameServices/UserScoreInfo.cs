namespace Lanternwood.Game;

/// <param name="user">The player's profile, which the ranking does not send.</param>
public readonly record struct UserScoreInfo(string userID, UserGraph? user, NubiroScore score, bool isLocalUser);
