namespace Lanternwood.Game;

/// <summary>Something that an event has drawn. The id names the skill, prop, material or equipment row.</summary>
public readonly record struct EventReward(EventRewardKind Kind, int Id, int Num = 1) {
    /// <summary>Given in place of a prop when the run holds all that the event has.</summary>
    public static EventReward Fallback => Of(Skill_Type.HP_UP);

    public static EventReward Of(Skill_Type skill) => new(EventRewardKind.Skill, (int)skill);
    public static EventReward Of(Prop_Item prop) => new(EventRewardKind.Prop, (int)prop);

    /// <summary>For a skill or a prop.</summary>
    public CardKind Card => (CardKind)Kind;

    /// <summary>Opens the description popup.</summary>
    public void Describe() => SkillPropDesPanel.Show(Id, (DescriptionType)Kind);

    /// <summary>Grants a skill or a prop and closes the panel on top; a prop's page takes its place.</summary>
    public void GrantAndClose() {
        if (Kind == EventRewardKind.Prop) {
            GetPropPanel.Grant([(Prop_Item)Id]);
            return;
        }
        SkillManager.instance.AddSkill((Skill_Type)Id, isAdd: true, isSave: true);
        UIManager.Instance.BackToLastPanel();
    }
}
