namespace Lanternwood.Game;

/// <summary>A player's best score in a ranking, and its place: 1 is the top.</summary>
public sealed record NubiroScore(long value, string userID, int rank);
