using System.Globalization;

namespace Lanternwood.Game;

/// <summary>A price entry: a row of the catalogue of what the channel sells.</summary>
[Table("table/table_packs", HasTextIds = true)]
public sealed class PackInfo : CheckedInfo {
    public PackKind kind;
    public string sign = "$";
    public float price, oldPrice;
    /// <summary>Of a diamond offer.</summary>
    public int diamonds;

    public bool IsLeftOut { get; private set; }
    public string PriceText => WithSign(price);
    public string OldPriceText => WithSign(oldPrice);

    /// <summary>None for an unknown or faulty entry.</summary>
    public static PackInfo? Of(string id) => StaticGroup<PackInfo>.GetStaticInfoById(id) is { IsLeftOut: false } entry ? entry : null;

    protected override bool Take(string column, string cell) {
        if (column != nameof(id)) return false;
        IdStr = cell;
        return true;
    }

    protected override void Finish() {
        if (price <= 0) Fault("no price");
        if (kind == PackKind.Diamonds && diamonds <= 0) Fault("no diamonds");
    }

    protected override void LeaveOut() => IsLeftOut = true;

    private string WithSign(float amount) => string.Create(CultureInfo.InvariantCulture, $"{sign} {amount:0.##}");
}
