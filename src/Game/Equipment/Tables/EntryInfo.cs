namespace Lanternwood.Game;

/// <summary>A row of the table of entries, the random affixes of equipment.</summary>
[Table("table/table_Entry")]
public sealed class EntryInfo : StaticInfo {
    /// <summary>The quality of the pieces that can draw it.</summary>
    public int quality;
    /// <summary>The type of the pieces that can draw it; 通用 for all.</summary>
    public EquipType equipType;
    public EquipEffect type;
    public EntryAddType addType;
    /// <summary>The range of the raw value; per mille for rates.</summary>
    public int max, min;
    /// <summary>What each break-through adds to the multiplier; per mille in the table.</summary>
    public float breakRate;

    public EffectNum GetRandomEffect() {
        int raw = Rng.Game.Through(min, max);
        return addType == EntryAddType.Rate ? new() { effect_f = raw / 1000f } : new() { effect_i = raw };
    }

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.IsFinished) breakRate /= 1000;
        return false;
    }
}
