/*
 * Holds colours as floats, reads them from hex text and hands them to SkiaSharp. Neither the
 * constructor nor the arithmetic keeps the parts within 0 to 1; ToBytes clamps them, while the
 * conversion to SKColorF passes them on as they are.
 */
using System.Globalization;
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>A colour with straight alpha, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// Its parts are white, so a Lerp from here to White changes the alpha alone.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>Reads a colour from "#RRGGBB" or "#RRGGBBAA"; the hash may be missing. Anything else fails.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8)
            || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint bits))
            return false;
        // Six digits move up to make room for a full alpha: FF8000 becomes FF8000FF, read as 1,
        // 128/255, 0 and 1.
        if (text.Length == 6) bits = bits << 8 | 0xff;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f,
            (bits & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    /// <summary>
    /// t is not clamped: outside 0 to 1 the result goes past a or b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static implicit operator SKColorF(Color color) => new(color.R, color.G, color.B, color.A);

    public SKColor ToBytes() => new(ToByte(R), ToByte(G), ToByte(B), ToByte(A));

    static byte ToByte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
