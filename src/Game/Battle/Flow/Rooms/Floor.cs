namespace Lanternwood.Game;

/// <summary>A tile of the room.</summary>
public sealed class Floor : Component {
    private const uint Barrier = 1u << BattleLayers.Brrier, Water = 1u << BattleLayers.Water;

    public int row, col;
    /// <summary>As the room was built; a broken box clears the first.</summary>
    public bool haveBarrier, haveWater;

    public Vector3 Center => LevelFloor.instance.GetPosByValue(row, col);

    protected override void OnStart() {
        haveBarrier = Bears(Barrier);
        haveWater = Bears(Water);
    }

    /// <summary>Something stands on it or it is under water.</summary>
    public bool CheckBarrier() => Bears(Barrier | Water);
    public FloorState CheckState() => Bears(Barrier) ? FloorState.Barrier : Bears(Water) ? FloorState.Water : FloorState.Free;

    private bool Bears(uint layers) => Physics.Ray(Node.Position - new Vector3(0, 100, 0), Vector3.UnitY, 130, layers, out _);
}
