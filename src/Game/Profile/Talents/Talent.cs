namespace Lanternwood.Game;

/// <summary>How far the player has come on the line of talents. Only the number learned is kept; the sums follow from the table.</summary>
public sealed class Talent {
    /// <summary>By type: how many are learned, and the sum of their numbers.</summary>
    [NonSerialized] public readonly Dictionary<TalentType, int> m_curLevel = [], m_curLevelNum = [];
    public int curLevel;
    /// <summary>Coins for the next one; -1 when there is none.</summary>
    public int cost;

    public Talent() => Init();

    public void Init() {
        cost = StaticGroup<TalentDataInfo>.GetStaticInfoById(curLevel + 1)?.cost ?? -1;
        foreach (var type in Enum.GetValues<TalentType>()) {
            m_curLevel[type] = 0;
            m_curLevelNum[type] = 0;
        }
    }

    public void RefeshTalent() {
        Init();
        foreach (var row in StaticGroup<TalentDataInfo>.Infos.Values.Where(row => row.Id <= curLevel)) {
            m_curLevel[row.type]++;
            m_curLevelNum[row.type] += row.numbers;
        }
    }
}
