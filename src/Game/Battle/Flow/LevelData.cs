namespace Lanternwood.Game;

/// <summary>A row of the stage table: one room, and when a run may meet it.</summary>
public sealed class LevelData : StaticInfo {
    public const int First = 0, Normal = 1, Angel = 2, Boss = 3, Elite = 4;

    public int chapter;
    public int type;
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
    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (progressInfo.TableKey != nameof(monster) || progressInfo.IsFinished) return false;
        monster = [.. progressInfo.TableValue.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static group => group.Split('|').Select(int.Parse).ToList())];
        return true;
    }
}
