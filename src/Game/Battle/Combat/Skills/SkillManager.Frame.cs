namespace Lanternwood.Game;

// The frame step: the hammer queue, and the keys with which a developer grants temporary buffs.
partial class SkillManager {
    /// <summary>Without an amount it is rolled.</summary>
    private static readonly (Key Key, Skill_Type Buff, int? Amount)[] developerKeys = [
        (Key.S, Skill_Type.TempHP_Normal, 50),
        (Key.K, Skill_Type.TempDEF_Endless, null),
        (Key.I, Skill_Type.TempHP_Endless, null),
        (Key.Zero, Skill_Type.TempATK_Endless_Jump, null),
        (Key.One, Skill_Type.TempHP_Endless_Jump, null),
        (Key.Two, Skill_Type.TempDEF_Endless_Jump, null),
        (Key.Three, Skill_Type.TempDogo_Normal, null),
        (Key.Four, Skill_Type.TempREPLY_HP_Normal, 11),
    ];

    protected override void OnFrame() {
        if (Player is not { } hero) return;
        AdvanceHammerQueue(hero);
        if (!GameManager.instance.noSDK) return;
        foreach (var (key, buff, amount) in developerKeys) {
            if (Input.WentDown(key)) AddSkill(buff, isAdd: true, isSave: true, amount ?? GetTempSkillRangeValue(buff));
        }
    }
}
