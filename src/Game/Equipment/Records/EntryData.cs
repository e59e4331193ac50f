namespace Lanternwood.Game;

/// <summary>One affix of a piece, saved inside it. The raw value never changes; quality and break-throughs scale it when it is read.</summary>
[SavedAs("EntryData")]
public sealed class EntryData : DynamicInfo<EntryInfo> {
    public int effect_i;
    public float effect_f;
}
