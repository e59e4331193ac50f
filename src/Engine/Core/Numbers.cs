using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>Numbers as players read them: 399.6 and not 399.59999999999997.</summary>
public static class Numbers {
    public static string ToPlain(this float number) => number.ToString("G7", CultureInfo.InvariantCulture);
    public static string ToPlain(this double number) => number.ToString("G15", CultureInfo.InvariantCulture);
}
