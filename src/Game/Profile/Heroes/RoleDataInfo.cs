namespace Lanternwood.Game;

/// <summary>A row of the hero table; its id is the <see cref="PlayerRole"/>. Its <see cref="isOpen"/> has no effect.</summary>
[Table("table/table_role")]
public sealed class RoleDataInfo : StaticInfo {
    public int hp;
    public float atk, atkInterval, crit, speed, damagerelief;
    public int hpUp, atkUp, defUp;
    /// <summary>Shortest time between two attacks, in seconds.</summary>
    public float atkSpeedLimit;
    public int Repulse;
    public List<int> cost = [], cost1 = [];
    public int isOpen;
    /// <summary>Gain per talent point, by <see cref="TalentType"/> - 1.</summary>
    public List<float> job = [];
    public float injuryInterval;
    public int index;
    public string initialize = "";
    public int extra;
    /// <summary>In a challenge: factor of attack, factor of health.</summary>
    public List<float> challenge = [];

    /// <summary>In diamonds; none for a hero that is not sold.</summary>
    public int? Price => (UserDataManager.IsNewBranch ? cost1 : cost) is [_, >= 0 and var diamonds, ..] ? diamonds : null;

    /// <summary>What the learned talents of a type give this hero.</summary>
    public float TalentBonus(TalentType type) =>
        TalentBonus(type, UserDataManager.instance.TalentCurLevel.Value.m_curLevelNum.GetValueOrDefault(type));

    /// <param name="numbers">The sum of some rows of the talent table.</param>
    public float TalentBonus(TalentType type, int numbers) => job.ElementAtOrDefault((int)type - 1) * numbers;

    public static RoleDataInfo? Of(PlayerRole role) => StaticGroup<RoleDataInfo>.GetStaticInfoById((int)role);

    public override bool OnFieldLoadProgress(FieldLoadProgressInfo progressInfo) {
        if (!progressInfo.IsFinished) return false;
        atkInterval /= 1000;
        crit /= 1000;
        damagerelief /= 1000;
        injuryInterval /= 1000;
        for (int i = 0; i < job.Count; i++) job[i] *= 0.001f;
        for (int i = 0; i < challenge.Count; i++) challenge[i] *= 0.001f;
        return false;
    }
}
