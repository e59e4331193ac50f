using System.Globalization;

namespace Lanternwood.Game;

/// <summary>A row of the enemy table.</summary>
[Table("table/table_enemy")]
public sealed class EnemyData : CheckedInfo {
    /// <summary>What an enemy's death or call brings, and in place of an id: more of its own kind.</summary>
    public const int Splits = 1, Calls = 2, Own = -1;

    public EnemyType type;
    /// <summary>Number of the template and of the sound of its shots.</summary>
    public int model;
    public float size;
    /// <summary>1: a boss that also has a bar over its head.</summary>
    public int bosshp;
    public HitReaction hiteffect;
    public int atk, hp;
    public float endlessAtk, endlessHp;
    public EnemyMove_Type moveType;
    public int speed;
    public float atkInterval;
    public HitType behit;
    /// <summary>1, id, n: splits into n when it dies. 2, id, n: may call n.</summary>
    public List<int> eventInfo = [];
    /// <summary>Seconds of rest, of a move, of an attack; chance to attack after moving, and to move after resting.</summary>
    public List<float> ai = [];
    /// <summary>How often each combo is chosen, its attacks as digits, and what they stand for in attack scripts.</summary>
    public List<int> skillRate = [], combo = [], skillID = [];
    /// <summary>By attack, seconds until its hit falls; 0 leaves it to the clip.</summary>
    public List<float> actTime = [];
    /// <summary>Seconds between two uses of a combo.</summary>
    public List<float> skillCD = [];
    public List<float> damagaScales = [];
    public float deathSkillDamageScale;
    /// <summary>The script that begins each combo.</summary>
    public List<int> comboFristSkills = [];
    public List<int> specialCall = [];

    /// <summary>The row that this one is made from. Those of higher ranks and harder modes have more digits before its four.</summary>
    public int NormalId => Id % 10_000;
    /// <summary>The same for all rows of one mode and rank.</summary>
    public int RankOffset => Id - NormalId;

    protected override bool Take(string column, string cell) {
        switch (column) {
            case "death": eventInfo = Numbers(cell); break;
            case nameof(skillRate): skillRate = Numbers(cell); break;
            case nameof(combo): combo = Numbers(cell); break;
            case nameof(skillID): skillID = Numbers(cell); break;
            case nameof(specialCall): specialCall = Numbers(cell); break;
            case nameof(ai): ai = Thousandths(cell); break;
            case nameof(actTime): actTime = Thousandths(cell); break;
            case nameof(skillCD): skillCD = Thousandths(cell); break;
            case nameof(damagaScales): damagaScales = Thousandths(cell); break;
            case nameof(deathSkillDamageScale):
                deathSkillDamageScale = cell.Length > 0 ? int.Parse(cell, CultureInfo.InvariantCulture) / 1000f : 0;
                break;
            default: return false;
        }
        return true;
    }

    protected override void Finish() {
        int complete = Math.Min(combo.Count, skillCD.Count);
        if (skillRate.Count > complete) {
            Fault($"{skillRate.Count} weights for {complete} attacks");
            skillRate.RemoveRange(complete, skillRate.Count - complete);
        }
        foreach (int attacks in combo) {
            if (attacks > 0) comboFristSkills.Add(SkillOf(attacks.ToString(CultureInfo.InvariantCulture)[0]));
        }
    }

    /// <summary>The script behind a digit of a combo, 0 if it has none.</summary>
    public int SkillOf(char digit) => skillID.ElementAtOrDefault(digit - '1');

    private static List<int> Numbers(string cell) =>
        cell.Length == 0 ? [] : [.. cell.Split('|').Select(n => int.Parse(n, CultureInfo.InvariantCulture))];
    private static List<float> Thousandths(string cell) =>
        cell.Length == 0 ? [] : [.. cell.Split('|').Select(n => float.Parse(n, CultureInfo.InvariantCulture) / 1000f)];
}
