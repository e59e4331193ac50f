namespace Lanternwood.Game;

/// <summary>The ids by which tables and servers name rewards, among them those that stand for random scrolls and pieces.</summary>
public static class RewardIds {
    public const int RandomScrolls = 117;

    /// <summary>Random pieces whose quality is the id's last digit.</summary>
    public static bool IsPieceOfQuality(int id) => id is >= 131 and <= 135 or 235 or 334 or 335 or 434 or 435 or 534 or 535;

    /// <summary>The class of the random pieces that a special id stands for; 0 if it stands for none.</summary>
    public static int ClassOfSpecial(int id) => id switch {
        121 or 235 => 1,
        122 or >= 241 and <= 246 or 334 or 335 => 2,
        123 or >= 341 and <= 346 or 434 or 435 => 3,
        124 or >= 441 and <= 446 or 534 or 535 => 4,
        125 or >= 131 and <= 135 or >= 141 and <= 146 => 5,
        _ => 0,
    };

    public static bool CanBeGranted(BoxUnit unit) => unit.num > 0 && unit.type switch {
        BoxUnitType.Equip or BoxUnitType.EquipCode => EquipInfo.Of(unit.id) is not null,
        BoxUnitType.Material => unit.id is >= 1 and < MaterialId.Medal or RandomScrolls,
        BoxUnitType.Coin or BoxUnitType.Diamond => true,
        BoxUnitType.Prop => PropInfo.Of((Prop_Item)unit.id) is not null,
        BoxUnitType.Special => Enum.IsDefined((SpecialGrant)unit.id) || ClassOfSpecial(unit.id) > 0,
        _ => false,
    };
}
