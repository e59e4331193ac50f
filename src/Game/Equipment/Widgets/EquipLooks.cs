namespace Lanternwood.Game;

/// <summary>Colours and words that all equipment screens share. The colours are for dark ground.</summary>
public static class EquipLooks {
    public static Color QualityColor(int quality) => Color.Parse(quality switch {
        2 => "#8BE86A",
        3 => "#6CC8FF",
        4 => "#D79BFF",
        5 => "#FFD65A",
        _ => "#DDE4EE",
    });

    /// <summary>A price is red while the player cannot pay it.</summary>
    public static Color PriceColor(bool canPay) => canPay ? Color.White : new(1, 0.36f, 0.31f);
    public static string LevelLine(EquipData piece) => $"<color=#7EDADB>lv:</color>{piece.lv}/{EquipManager.instance.GetEquipMaxLv(piece)}";
    public static string TierLine(EquipData piece) => $"{"equip_grade_level".ToText()}: {piece.StaticInfo.lv}";
    public static string Percent(float rate) => $"+{rate * 100:F2}%";
}
