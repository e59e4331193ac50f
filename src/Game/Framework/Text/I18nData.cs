namespace Lanternwood.Game;

/// <summary>A text in two languages.</summary>
public sealed class I18nData : StaticInfo {
    public string key = "", text_zh = "", text_us = "";
}
