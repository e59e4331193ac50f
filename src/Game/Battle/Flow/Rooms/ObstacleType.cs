namespace Lanternwood.Game;

/// <summary>Spikes that stay, saws that glide and spin, blades that glide and flip.</summary>
public enum ObstacleType { Sunkens = 1, ElectricSaw, ChiLunEffect }
