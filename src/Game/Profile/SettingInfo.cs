namespace Lanternwood.Game;

public enum Language { 简体中文, 英文 }

public sealed class SettingInfo {
    public bool isMusic = true, isSoundEffect = true;
    public Language language = Language.英文;
}
