namespace Lanternwood.Game;

/// <summary>A chapter's expedition. Its <see cref="isOpen"/> has no effect.</summary>
[Table("table/table_chapterIdel")]
public sealed class ChapterIdelInfo : CheckedInfo {
    public int isOpen;
    public EquipQualityUnit[] quality = [];
    /// <summary>Lowest amount and the bound that it stays below.</summary>
    public List<int> equipDrop = [], scrollDrop = [], stoneDrop = [], gold = [];
    /// <summary>Minutes; 0 for a row with faults, which is not offered.</summary>
    public int needTime;

    protected override void Finish() {
        List<int>[] ranges = [equipDrop, scrollDrop, stoneDrop, gold];
        if (ranges.Any(static range => range.Count != 2)) Fault("an amount needs two bounds");
        if (needTime < 1) Fault("it takes no time");
    }

    protected override void LeaveOut() => needTime = 0;
}
