namespace Lanternwood.Game;

/// <summary>A row of the stage table: one room, and when a run may meet it.</summary>
[Table("table/table_stage")]
public sealed class LevelData : CheckedInfo {
    public int chapter;
    public LevelType type;
    /// <summary>First and last room number.</summary>
    public int[] stage = [];
    /// <summary>Names the room's map.</summary>
    public int scene;
    /// <summary>Groups of enemies, one of which is met.</summary>
    public List<List<int>> monster = [];
    /// <summary>Spawn points used, from 1.</summary>
    public int wave;
    public int difficulty;
    public bool trap;
    public EventWeightUnit[] events = [];
    /// <summary>By <see cref="SchemaType"/>.</summary>
    public int[] isUse = [];
    /// <summary>For the endless mode.</summary>
    public LevelRange[] open = [];

    public List<int> GetRandomMonsterIdList() => ExTools.Random(monster) ?? [];

    // One group alone would be read as a list of groups of one.
    protected override bool Take(string column, string cell) {
        if (column != nameof(monster)) return false;
        monster = [.. cell.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static group => group.Split('|').Select(int.Parse).ToList())];
        return true;
    }

    protected override void Finish() {
        if (wave < 1) Fault($"there is no wave {wave}");
        if (stage.Length < 2) Fault("no first and last room");
        if (monster.Count == 0 && type is LevelType.Normal or LevelType.Boss or LevelType.Elite) Fault("nobody to fight");
    }

    // Runs meet other rooms in its place.
    protected override void LeaveOut() => isUse = [];
}
