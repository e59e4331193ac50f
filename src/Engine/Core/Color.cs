using System.Globalization;

namespace Lanternwood.Engine;

/// <summary>A colour with components from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1) {
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Eight bits each, red in the lowest byte.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color Lerp(Color a, Color b, float t) {
        t = Math.Clamp(t, 0, 1);
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>#RGB, #RRGGBB or #RRGGBBAA, or one of a few names.</summary>
    public static bool TryParse(string text, out Color color) {
        color = White;
        text = text.Trim();
        if (Named(text) is { } named) {
            color = named;
            return true;
        }
        if (!text.StartsWith('#')) return false;
        string hex = text[1..];
        if (hex.Length == 3) hex = $"{hex[0]}{hex[0]}{hex[1]}{hex[1]}{hex[2]}{hex[2]}";
        if (hex.Length == 6) hex += "FF";
        if (hex.Length != 8 || !uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint v)) return false;
        color = new((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) => TryParse(text, out var c) ? c : throw new FormatException($"'{text}' is no colour");

    private static Color? Named(string name) => name.ToLowerInvariant() switch {
        "white" => White,
        "black" => Black,
        "clear" => Clear,
        "red" => new(1, 0, 0),
        "green" => new(0, 0.5f, 0),
        "lime" => new(0, 1, 0),
        "blue" => new(0, 0, 1),
        "yellow" => new(1, 0.92f, 0.016f),
        "orange" => new(1, 0.647f, 0),
        "purple" => new(0.5f, 0, 0.5f),
        "grey" or "gray" => new(0.5f, 0.5f, 0.5f),
        "cyan" => new(0, 1, 1),
        "magenta" => new(1, 0, 1),
        "brown" => new(0.647f, 0.165f, 0.165f),
        _ => null,
    };
}
