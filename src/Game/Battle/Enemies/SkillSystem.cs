namespace Lanternwood.Game;

/// <summary>A timed attack: who may use it from how far, and what happens when.</summary>
public sealed class SkillGroupInfo {
    public int id;
    public float minDistance, maxDistance;
    public DicPlus<float, List<SkillInfo>> skillTimeLine = new();
}

/// <summary>All attack scripts of the game.</summary>
public sealed class SkillSystem : Component {
    public static SkillSystem instance { get; private set; } = null!;

    protected override void OnCreated() => instance = this;

    public SkillGroupInfo? GetSkillGroupById(int id) => null;
    public DicPlus<float, List<SkillInfo>>? GetTimeLine(int id) => GetSkillGroupById(id)?.skillTimeLine;
}
