namespace Lanternwood.Game;

/// <summary>A timed attack: who may use it from how far, and what happens when.</summary>
public sealed class SkillGroupInfo {
    public int id;
    public float minDistance, maxDistance;
    /// <summary>Steps by seconds after the start.</summary>
    public DicPlus<float, List<SkillInfo>> skillTimeLine = new();

    /// <summary>The copy shares the steps.</summary>
    public SkillGroupInfo Clone() => (SkillGroupInfo)MemberwiseClone();
}
