namespace Lanternwood.Game;

/// <summary>Switches the language of the texts until the game ends; the choice is not saved.</summary>
public sealed class LanguagePanel : BasePanel {
    [Authored] public Text txt_Language = null!;
    public Language language;

    public override void OnEnter() {
        base.OnEnter();
        language = UserDataManager.instance.PlaySettingInfo.Value.language;
        GetShowText();
    }

    public void GetShowText() => txt_Language.Value = "UI_设置界面_语言".ToText();

    [Operation]
    public void OnCutLanguageClick(string name) {
        language = Enum.Parse<Language>(name);
        StaticText.NowUseLanguage = language == Language.英文 ? "English" : "Chinese";
        GetShowText();
    }
}
