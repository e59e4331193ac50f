namespace Lanternwood.Game;

/// <summary>A row of the chapter table. Lists of numbers go by <see cref="SchemaType"/>.</summary>
[Table("table/table_Chapter")]
public sealed class ChapterTableInfo : CheckedInfo {
    public int chapter, stagenumber, exp;
    /// <summary>1 released, 0 announced.</summary>
    public int isOpen;
    public List<int> trap = [];
    /// <summary>Chances from 0 to 1; the table has thousandths.</summary>
    public float mosterDrop, bossDrop;
    public EquipLvUnit[] lv = [], herolv = [], helllv = [];
    public EquipQualityUnit[] quality = [], heroQuality = [], hellQuality = [];
    /// <summary>The most of each kind that drops in one run.</summary>
    public List<int> maxDrop = [], scrollDrop = [], stoneDrop = [], medalMax = [];
    /// <summary>Coins in the last room's chest.</summary>
    public List<int> gold = [];
    /// <summary>The base of elemental damage over time.</summary>
    public List<int> atk = [];
    /// <summary>A challenge's prize, and the hero's base values in it.</summary>
    public List<int> medalGet = [], heroAtk = [], heroHp = [];

    protected override bool Take(string column, string cell) {
        if (column != nameof(atk)) return false;
        atk = [.. cell.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        return true;
    }

    protected override void Finish() {
        mosterDrop /= 1000;
        bossDrop /= 1000;
        List<int>[] byMode = [trap, maxDrop, scrollDrop, stoneDrop, medalMax, gold, medalGet, heroAtk, heroHp];
        if (byMode.Any(static list => list.Count < Enum.GetValues<SchemaType>().Length)) Fault("a list lacks a mode");
    }

    protected override void LeaveOut() => isOpen = 0;
}
