namespace Lanternwood.Game;

/// <summary>The numbers that rewards, texts and icons give to items and energy. They differ from those of <see cref="ItemType"/>.</summary>
public static class MaterialId {
    public const int Revive = 5, Ticket = 6, Energy = 7, Stone = 8, Medal = 11;

    public static int Of(ItemType item) => item switch {
        ItemType.无尽门票 => Ticket,
        <= ItemType.复活卷轴 => (int)item - 1,
        _ => (int)item,
    };

    /// <summary>None for energy and for unknown numbers.</summary>
    public static ItemType? ItemOf(int material) => material switch {
        Ticket => ItemType.无尽门票,
        >= 1 and <= Revive => (ItemType)(material + 1),
        >= Stone and <= Medal => (ItemType)material,
        _ => null,
    };

    public static string Name(int material) => $"equip_material_{material}".ToText();
    public static string Description(int material) => $"equip_material_desc_{material}".ToText();

    public static Picture? Icon(int material) => Pictures.Load("UIIcon/Item/Scroll/" + material switch {
        Ticket => "g_icon_ticket",
        Energy => "g_icon_power",
        _ => $"item_{material}",
    });
}
