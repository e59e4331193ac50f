namespace Lanternwood.Game;

/// <summary>A place in the game that offers an ad, and the queue that it takes its ads from.</summary>
public sealed class AdsScene {
    public string id = "";
    public int queueID;
}
