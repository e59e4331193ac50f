namespace Lanternwood.Game;

/// <summary>A text in two languages.</summary>
[Table("table/table_i18n", HasTextIds = true)]
public sealed class I18nData : StaticInfo {
    public string key = "", text_zh = "", text_us = "";
}
