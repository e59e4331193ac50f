namespace Lanternwood.Game;

/// <summary>What a hit does to an enemy's model.</summary>
public enum HitReaction { None, Shake, Squash }
