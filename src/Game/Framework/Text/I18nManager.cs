namespace Lanternwood.Game;

/// <summary>Texts that are there before the language files are: Chinese on a Chinese device, English elsewhere.</summary>
public sealed class I18nManager : Component {
    public static I18nManager? instance { get => field.OrNone(); private set; }
    public string SystemLanguage { get; private set; } = "";

    public string GetText(string key) {
        if (StaticGroup<I18nData>.GetStaticInfoById(key) is not { } row) return "";
        return SystemLanguage.StartsWith("Chinese", StringComparison.Ordinal) ? row.text_zh : row.text_us;
    }

    protected override void OnCreated() {
        instance = this;
        SystemLanguage = Device.Language;
    }

    protected override void OnStart() => StaticGroup<I18nData>.Reload();
}
