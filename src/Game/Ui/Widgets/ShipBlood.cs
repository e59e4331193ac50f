namespace Lanternwood.Game;

/// <summary>Takes the health of a ship and shows nothing.</summary>
public sealed class ShipBlood : Component {
    public void UpdateHealthBar(float current, float maximum) { }
}
