namespace Lanternwood.Game;

/// <summary>How far the request for the endless leaderboard has come.</summary>
public enum ScoresStatus { Waiting, Loaded, Failed }
