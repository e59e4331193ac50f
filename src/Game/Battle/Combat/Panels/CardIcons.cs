namespace Lanternwood.Game;

/// <summary>Small icons of a run's skills and props, which open their description when touched.</summary>
public static class CardIcons {
    /// <summary>Seconds between two icons that pop in.</summary>
    public const float Gap = 0.1f;

    /// <summary>The run's skills, then its props, spent ones too.</summary>
    public static List<(CardKind Kind, int Id)> Owned() => [
        .. SkillManager.instance.showSkill_List.Select(static skill => (CardKind.Skill, (int)skill)),
        .. PropManager.instance.propList.Keys.Select(static prop => (CardKind.Prop, (int)prop)),
    ];

    /// <param name="frames">Behind a skill, a prop.</param>
    public static Node Add(Node template, Node grid, List<Picture?> frames, CardKind kind, int id) {
        var icon = template.Copy(grid);
        icon.Active = true;
        icon.Get<Image>()!.Picture = frames[kind == CardKind.Skill ? 0 : 1];
        icon.Find("目标")!.Get<Image>()!.Picture = kind.Icon(id);
        icon.Get<Button>()!.Clicked.Add(() => kind.Describe(id));
        return icon;
    }

    public static void PopIn(Node icon, float delay, float growTime = 0.2f) {
        icon.LocalScale = Vector3.Zero;
        Tween.Sequence(icon).Unscaled().Wait(delay).Append(Tween.Scale(icon, 1.05f, growTime)).Append(Tween.Scale(icon, 1, 0.05f));
    }

    public static void Clear(Node grid) {
        while (grid.Children.Count > 0) grid.Children[^1].DestroyNow();
    }
}
