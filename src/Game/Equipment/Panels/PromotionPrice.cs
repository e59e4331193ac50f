namespace Lanternwood.Game;

/// <summary>Diamonds for promoting a piece without break-throughs: the normal price, and the one that is charged.</summary>
public readonly record struct PromotionPrice(int Normal, int Promotion) {
    private const int Default = 400;

    /// <summary>From "normal|promotion". Anything but two whole numbers of at least 1 gives the default for both.</summary>
    public static PromotionPrice Parse(string? text) {
        string[] parts = (text ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        if (parts is [var first, var second] && int.TryParse(first, out int normal)
            && int.TryParse(second, out int promotion) && Math.Min(normal, promotion) >= 1)
            return new(normal, promotion);
        if (parts.Length > 0) Log.Error($"the promotion price '{text}' is not two positive numbers");
        return new(Default, Default);
    }
}
