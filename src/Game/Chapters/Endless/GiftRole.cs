namespace Lanternwood.Game;

/// <summary>What a rung gives one hero.</summary>
public sealed class GiftRole {
    [Ordinal(0)] public EndlessGiftType type;
    /// <summary>Which box, item or row of the equipment table.</summary>
    [Ordinal(1)] public int id;
    [Ordinal(2)] public int number;

    public GiftRole() { }

    public GiftRole(EndlessGiftType type, int id, int number) {
        this.type = type;
        this.id = id;
        this.number = number;
    }
}
