namespace Lanternwood.Game;

/// <summary>The texts and pictures of skills and props, by their ids.</summary>
public static class CardKinds {
    public static string Name(this CardKind kind, int id) => (kind == CardKind.Skill ? $"skill_name_{id}" : $"props_name_{id}").ToText();
    public static string Description(this CardKind kind, int id) =>
        RowFigures.FillIn((kind == CardKind.Skill ? $"skill_des_{id}" : $"props_info_{id}").ToText(), column => kind.Figure(id, column));
    public static Picture? Icon(this CardKind kind, int id) =>
        Pictures.Load(kind == CardKind.Skill ? $"UIIcon/Skill/skill_{id}" : $"UIIcon/Prop/item_{id}");
    /// <summary>What the witch asks for it, as a share of the base health.</summary>
    public static float Price(this CardKind kind, int id) =>
        (kind == CardKind.Skill ? SkillTableInfo.Of((Skill_Type)id)?.value : PropInfo.Of((Prop_Item)id)?.value) ?? 0;

    /// <summary>A number as it stands in the card's row.</summary>
    private static decimal? Figure(this CardKind kind, int id, string column) {
        var skill = kind == CardKind.Skill ? SkillTableInfo.Of((Skill_Type)id) : null;
        var prop = kind == CardKind.Prop ? PropInfo.Of((Prop_Item)id) : null;
        return column switch {
            "effect" => skill?.effect ?? prop?.effect,
            "basis" => Thousandths(skill?.basis ?? prop?.basis),
            "adds" => Thousandths(prop?.adds),
            "round" => prop?.round,
            _ => null,
        };

        static decimal? Thousandths(float? rate) => rate is { } share ? Space.Round(share * 1000) : null;
    }

    /// <summary>Opens the description popup.</summary>
    public static void Describe(this CardKind kind, int id) => SkillPropDesPanel.Show(id, (DescriptionType)kind);
}
