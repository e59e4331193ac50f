namespace Lanternwood.Game;

/// <summary>A place in the game that offers an ad, and the queue that it takes its ads from; 0 or less for none.</summary>
public sealed record AdsScene(string id, int queueID);
