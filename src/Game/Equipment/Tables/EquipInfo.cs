namespace Lanternwood.Game;

/// <summary>A row of the equipment table: one for each type, quality and class. Its id is its <see cref="EquipRewardCode"/>.</summary>
[Table("table/table_Equipment")]
public sealed class EquipInfo : StaticInfo {
    /// <summary>The highest quality. Only gold pieces break through or are promoted; only lower ones merge.</summary>
    public const int Gold = 5;
    /// <summary>Tier levels from one class to the next, and the tier level of the highest class.</summary>
    public const int TierStep = 10, TopTier = 40;

    /// <summary>The tier level: 0, 10, 20, 30 or 40.</summary>
    public int lv;
    public EquipPart parts;
    public EquipType type;
    public int quality;
    /// <summary>The base attribute at level 0.</summary>
    public int attribute;
    /// <summary>The price in diamonds.</summary>
    public int value;

    /// <summary>1 to 5.</summary>
    public int Class => lv / TierStep + 1;
    public string Name => ("equip_name_" + TextNumber).ToText(Class);
    public string Description => ("equip_desc_" + TextNumber).ToText(Class);
    public string QualityName => ("equip_quality_" + quality).ToText();
    public Picture? Frame => Pictures.Load($"UIIcon/Item/Equip/equip_bg_{quality}_{Class}");
    public Picture? Icon => Pictures.Load($"UIIcon/Item/Equip/equip_icon_{(int)type}");
    /// <summary>The materials and ornaments of its quality, drawn over the icon; null for the plain quality.</summary>
    public Picture? Finish => Pictures.Load($"UIIcon/Item/Equip/equip_finish_{(int)type}_{quality}");

    private int TextNumber => (int)parts + 10 * (quality - 1);

    public static EquipInfo? Of(int id) => StaticGroup<EquipInfo>.GetStaticInfoById(id);
}
