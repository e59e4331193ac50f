namespace Lanternwood.Game;

/// <summary>One reward outside a run. In a table cell: type|id|num|weight.</summary>
public sealed class BoxUnit : WeightInfo {
    [Ordinal(0)] public BoxUnitType type;
    [Ordinal(1)] public int id;
    /// <summary>The amount, or the number of pieces.</summary>
    [Ordinal(2)] public int num;

    public BoxUnit() { }

    public BoxUnit(BoxUnitType type, int id, int num) {
        this.type = type;
        this.id = id;
        this.num = num;
    }

    public bool IsEquipment => type is BoxUnitType.Equip or BoxUnitType.EquipCode;

    /// <summary>The hero that it unlocks, if it does.</summary>
    public PlayerRole? Hero => type != BoxUnitType.Special ? null : (SpecialGrant)id switch {
        SpecialGrant.Alice => PlayerRole.ALICE,
        SpecialGrant.Alibaba => PlayerRole.ALIBABA,
        SpecialGrant.Elsa => PlayerRole.Elsa,
        SpecialGrant.Bobby => PlayerRole.Bobby,
        _ => null,
    };

    /// <summary>For equipment the picture of its kind, without the frame of its quality. None for an unknown reward.</summary>
    public Picture? Icon() => type switch {
        BoxUnitType.Equip or BoxUnitType.EquipCode when id % 10 is >= 1 and <= 6 => Pictures.Load($"UIIcon/Item/Equip/equip_icon_{id % 10}"),
        BoxUnitType.Material when id == MaterialId.Revive => Pictures.Load("UIIcon/Prop/item_5"),
        BoxUnitType.Material when id is >= 1 and < MaterialId.Medal => MaterialId.Icon(id),
        BoxUnitType.Coin => Pictures.Load("UIIcon/Prop/shop_coin_1"),
        BoxUnitType.Diamond => Pictures.Load("UIIcon/Prop/shop_dia_1"),
        BoxUnitType.Prop => CardKind.Prop.Icon(id),
        BoxUnitType.Special when SpecialIcon() is { } name => Pictures.Load("UIIcon/Item/Scroll/" + name),
        _ => null,
    };

    private string? SpecialIcon() => (SpecialGrant)id switch {
        SpecialGrant.Alice => "爱丽丝头像",
        SpecialGrant.Alibaba => "阿里巴巴头像",
        SpecialGrant.Elsa => "艾莎头像",
        SpecialGrant.Bobby => "bobi",
        SpecialGrant.MonthCard => "vipicon",
        SpecialGrant.RemoveAds => "女巫礼包icon5",
        _ => null,
    };

    /// <summary>Without its weight.</summary>
    public BoxUnit Copy() => new(type, id, num);

    public override string ToString() => $"{(int)type}|{id}|{num}";
}
