namespace Lanternwood.Game;

/// <summary>A piece as one number: (class - 1) x 100 + (quality - 1) x 10 + type.</summary>
public static class EquipRewardCode {
    public static int Encode(int equipClass, int quality, int type) => (equipClass - 1) * 100 + (quality - 1) * 10 + type;
    public static EquipItemInfo Decode(int code) => new(code % 10, code % 100 / 10 + 1, code / 100 * EquipInfo.TierStep);
}
