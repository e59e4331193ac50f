namespace Lanternwood.Game;

/// <summary>What a tile bears.</summary>
public enum FloorState { Free, Barrier, Water }
