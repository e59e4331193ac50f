namespace Lanternwood.Game;

/// <summary>Where the hero stands when a room begins.</summary>
public enum StartPlace { Entry, NearDoor }
