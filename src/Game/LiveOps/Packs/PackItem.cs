namespace Lanternwood.Game;

/// <summary>One entry of a pack: how it is shown, and what it turns into when it is granted.</summary>
public sealed record PackItem(RewardLook Look, Func<List<BoxUnit>> Draw) {
    private static EquipManager Equipment => EquipManager.instance;

    public static PackItem Coins(int count) => Of(new(BoxUnitType.Coin, 0, count));
    public static PackItem Diamonds(int count) => Of(new(BoxUnitType.Diamond, 0, count));
    public static PackItem Material(int material, int count) => Of(new(BoxUnitType.Material, material, count));
    public static PackItem Prop(Prop_Item prop) => Of(new(BoxUnitType.Prop, (int)prop, 1));
    public static PackItem Box(BoxType box, bool isAd) => new(RewardLook.Box(box), () => Equipment.GetBox((int)box + 1, isAd));

    public static PackItem Piece(int quality) => new(RewardLook.RandomPiece(quality, Equipment.GetLevelClass(), count: 1),
        () => [new(BoxUnitType.Equip, Equipment.GetEquipID(quality, boxRandom: true, limitByAccountLv: true, needWeight: false), 1)]);

    /// <param name="equipClass">0 for the player's own.</param>
    public static PackItem Pieces(int count, int equipClass) =>
        new(RewardLook.RandomPiece(quality: 1, equipClass == 0 ? Equipment.GetLevelClass() : equipClass, count),
            () => Equipment.RandomEquipList(count, equipClass));

    private static PackItem Of(BoxUnit unit) => new(RewardLook.Of(unit), () => [unit]);
}
