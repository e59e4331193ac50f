namespace Lanternwood.Game;

/// <summary>What a reward grants, and with it what its id means.</summary>
public enum BoxUnitType {
    /// <summary>The id is a row of the equipment table.</summary>
    Equip = 1,
    /// <summary>The id is a <see cref="MaterialId"/>.</summary>
    Material,
    Coin,
    Diamond,
    /// <summary>The id is a <see cref="Prop_Item"/>.</summary>
    Prop,
    /// <summary>The id is an <see cref="EquipRewardCode"/>.</summary>
    EquipCode,
    /// <summary>The id is a <see cref="SpecialGrant"/>.</summary>
    Special = 9,
}
