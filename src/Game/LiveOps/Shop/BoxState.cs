namespace Lanternwood.Game;

/// <summary>Free to take now; taken, so that the player waits or pays.</summary>
public enum BoxState { 免费领取, 已经免费领取 }
