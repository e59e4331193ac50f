using System.Globalization;

namespace Lanternwood.Game;

/// <summary>Tells what a skill, a prop, a material or a piece of equipment is.</summary>
public sealed class SkillPropDesPanel : BasePanel {
    [Authored] public Text textName = null!, textDes = null!;

    /// <summary>Answers a press: the click's sound, and the pop-up with what the id stands for.</summary>
    public static void Show(int id, DescriptionType type) => Open()?.GetShowUI(id, type);

    public static void Show(string name, string des) {
        ExTools.ButtonSound("Sound/sound_btn");
        Open()?.GetShowUI(name, des);
    }

    public void GetShowUI(int id, DescriptionType type) {
        ExTools.ButtonSound("Sound/sound_btn");
        switch (type) {
            case DescriptionType.Skill:
                string nameId = $"skill_name_{id}";
                string? skill = StaticText.HasText(nameId) ? nameId.ToText() : StaticGroup<SkillTableInfo>.GetStaticInfoById(id)?.skillname;
                GetShowUI(skill ?? "", CardKind.Skill.Description(id));
                break;
            case DescriptionType.Prop: GetShowUI(CardKind.Prop.Name(id), CardKind.Prop.Description(id)); break;
            case DescriptionType.Material: GetShowUI($"equip_material_{id}".ToText(), $"equip_material_desc_{id}".ToText()); break;
            case DescriptionType.Equipment:
                int text = id % 100 / 10 * 10 + TextPart(id % 10);
                GetShowUI(WithClass($"equip_name_{text}"), WithClass($"equip_desc_{text}"));
                break;
        }
    }

    public void GetShowUI(string name, string des) {
        textName.Value = name;
        textDes.Value = des;
    }

    public override void OnExit() {
        base.OnExit();
        // The check that follows lets the game go on unless another panel holds it.
        if (GameManager.instance.Alive()) GameManager.instance.PauseGame();
    }

    private static SkillPropDesPanel? Open() => UIManager.Instance.Push<SkillPropDesPanel>(UIPanelType.SKILLPROPDES_PANEL);

    /// <summary>The texts list the slots in another order than the equipment does.</summary>
    private static int TextPart(int slot) => slot switch { 3 => 5, 4 => 3, 5 => 4, _ => slot };

    /// <summary>Equipment is named after the class that the player has reached.</summary>
    private static string WithClass(string textId) =>
        string.Format(CultureInfo.InvariantCulture, textId.ToText(), UserDataManager.instance.AccountInfo.Value.accountLv / 10 + 1);
}
