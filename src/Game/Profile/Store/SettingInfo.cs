namespace Lanternwood.Game;

public sealed class SettingInfo {
    public const string SaveKey = "SettingInfo";

    public bool isMusic = true, isSoundEffect = true;
    public Language language = Language.英文;
}
