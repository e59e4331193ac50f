namespace Lanternwood.Game;

/// <summary>A tile of the room.</summary>
public sealed class Floor : Component {
    [Hidden] public int row, col;
    [Hidden] public bool haveBarrier, haveWater;

    /// <summary>Something stands on it or it is under water.</summary>
    public bool CheckBarrier() => haveBarrier || haveWater;
}
