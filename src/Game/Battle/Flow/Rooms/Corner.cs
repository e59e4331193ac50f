namespace Lanternwood.Game;

/// <summary>The corners of a room, as seen from its entry.</summary>
public enum Corner { FarLeft = 1, FarRight, NearLeft, NearRight }
