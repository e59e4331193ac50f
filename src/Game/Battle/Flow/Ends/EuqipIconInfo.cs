namespace Lanternwood.Game;

/// <summary>The pictures of a piece of equipment. Pieces that look the same share a reward cell.</summary>
public readonly record struct EuqipIconInfo(string qualityPath, string typePath, string finishPath) {
    public static EuqipIconInfo Of(EquipItemInfo piece) => new(
        $"UIIcon/Item/Equip/equip_bg_{piece.quality}_{piece.equipLv / EquipInfo.TierStep + 1}",
        $"UIIcon/Item/Equip/equip_icon_{piece.type}",
        $"UIIcon/Item/Equip/equip_finish_{piece.type}_{piece.quality}");
}
