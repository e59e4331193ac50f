namespace Lanternwood.Game;

// The fairy's buffs, whose amounts are rolled.
partial class SkillManager {
    /// <summary>Rolls the amount of a temporary buff: an int, or a float for dodging. None for other skills and in the wrong mode.</summary>
    public object? GetTempSkillRangeValue(Skill_Type type) {
        if (!IsTemporaryInThisMode(type) || SkillTableInfo.Of(type) is not { } row || Player is not { } hero) return null;
        var level = LevelManager.instance;
        switch (type) {
            case Skill_Type.TempATK_Endless or Skill_Type.TempDEF_Endless: return Roll(row.effect * (1 + 0.02f * Tier(level.Level)), spread: 0.1f);
            case Skill_Type.TempHP_Endless: return Roll(row.effect * (1 + 0.03f * Tier(level.Level)), spread: 0.1f);
            case Skill_Type.TempATK_Normal: return Roll(0.1f * hero.damageValueInfo.baseValue, spread: 0.2f);
            case Skill_Type.TempDogo_Normal: return row.basis;
            case Skill_Type.TempHP_Normal: return Roll(0.1f * hero.baseMaxHp, spread: 0.2f);
            case Skill_Type.TempDEF_Normal: return Roll((level.chapter * 0.5f + 1) * 20, spread: 0.2f);
            case Skill_Type.TempREPLY_HP_Normal: return Space.Round(row.basis * hero.maxHp);
            // At least one tier, or a short jump would sell a buff of 0.
            default: return Roll(row.effect * Math.Max(Tier(level.endlessJumpLevel), 1), spread: 0.1f);
        }

        static int Tier(int room) => (room - 10) / 40;
        static int Roll(float amount, float spread) => (int)(Rng.Game.Range(1 - spread, 1 + spread) * amount);
    }

    internal static bool IsTemporaryInThisMode(Skill_Type skill) {
        if (skill < Skill_Type.TempATK_Endless) return false;
        bool isForEndless = skill < Skill_Type.TempATK_Normal;
        return isForEndless == LevelManager.instance.IsEndless;
    }

    /// <summary>The sum of all grants of a temporary buff in the saved run.</summary>
    private static object? SavedAmount(Skill_Type skill) {
        if (skill < Skill_Type.TempATK_Endless) return null;
        if (BattleDataManager.instance.skillTypeDataDic.Value.GetValueOrDefault(skill) is not { } saved) {
            Log.Error($"the saved run has no amount for skill {(int)skill}");
            return null;
        }
        if (skill == Skill_Type.TempDogo_Normal) return saved.effectBaise;
        return saved.effect;
    }
}
