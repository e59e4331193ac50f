namespace Lanternwood.Game;

/// <summary>A row of the chapter table. Lists go by <see cref="SchemaType"/>.</summary>
public sealed class ChapterTableInfo : StaticInfo {
    public int chapter, stagenumber, exp, isOpen;
    public List<int> trap = [];
    public float mosterDrop, bossDrop;
    public List<int> maxDrop = [], scrollDrop = [], stoneDrop = [], gold = [], atk = [], medalMax = [], medalGet = [], heroAtk = [], heroHp = [];

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (!progressInfo.IsFinished) return false;
        mosterDrop /= 1000;
        bossDrop /= 1000;
        return false;
    }
}
