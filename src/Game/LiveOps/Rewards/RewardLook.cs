namespace Lanternwood.Game;

/// <summary>How a reward is shown before it is granted: what will be drawn at random stands for itself.</summary>
/// <param name="Frame">Only equipment has one.</param>
/// <param name="Count">0 where no amount is shown.</param>
public readonly record struct RewardLook(Picture? Icon, int Count, Picture? Frame = null, Picture? Finish = null) {
    public static RewardLook Of(BoxUnit unit) {
        int id = unit.id;
        if (unit.IsEquipment && EquipInfo.Of(id) is { } piece) return new(piece.Icon, unit.num, piece.Frame, piece.Finish);
        return unit.type switch {
            BoxUnitType.Material when id == RewardIds.RandomScrolls => new(Pictures.Load("UIIcon/Item/Scroll/item_wenhao"), unit.num),
            BoxUnitType.Special when RewardIds.IsPieceOfQuality(id) => RandomPiece(quality: id % 10, RewardIds.ClassOfSpecial(id), unit.num),
            BoxUnitType.Special when RewardIds.ClassOfSpecial(id) > 0 => new(Pictures.Load("UIIcon/Item/Scroll/女巫礼包icon6"), unit.num),
            _ => new(unit.Icon(), unit.type == BoxUnitType.Prop || unit.Hero is not null ? 0 : unit.num),
        };
    }

    public static RewardLook RandomPiece(int quality, int equipClass, int count) =>
        new(Pictures.Load("UIIcon/Prop/icon_random"), count, Pictures.Load($"UIIcon/Item/Equip/equip_bg_{quality}_{equipClass}"));

    public static RewardLook Box(BoxType box) => new(Pictures.Load($"UIIcon/Shop/box_{(int)box}"), Count: 0);
}
