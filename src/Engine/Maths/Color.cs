/*
 * Holds a colour as four floats and converts it to and from vectors, packed bytes and hex text.
 * Arithmetic is per channel, alpha included, and does not clamp; only packing to bytes and the t
 * of Lerp do.
 */
using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and alpha, normally 0 to 1; what glows may exceed 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0),
        Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1), Grey = new(0.5f, 0.5f, 0.5f);

    public readonly Vector4 ToVector() => new(R, G, B, A);

    /// <summary>Bytes in the order red, green, blue, alpha, the red one lowest.</summary>
    public readonly uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    /// <summary>
    /// Red is the lowest byte here, whereas the hex text in TryParse has red highest, so the two
    /// shifts are not interchangeable.
    /// </summary>
    public static Color FromBytes(uint rgba) =>
        new((rgba & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 24) / 255f);

    public static Color FromVector(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>"#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Failed parsing leaves transparent black.
        color = default;
        if (text.Length is not (7 or 9) || text[0] != '#') return false;
        if (!uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        // Six digits move up one byte to make room for full alpha: FF8000 becomes FF8000FF.
        if (text.Length == 7) value = value << 8 | 255;
        color = new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>t is held in 0..1.</summary>
    public static Color Lerp(Color a, Color b, float t) => FromVector(Vector4.Lerp(a.ToVector(), b.ToVector(), Math.Clamp(t, 0, 1)));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color operator *(Color a, float f) => new(a.R * f, a.G * f, a.B * f, a.A * f);
    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    /// <summary>
    /// Adding a half rounds to the nearest byte, so 0.5 gives 128; values above 1 end as 255.
    /// </summary>
    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
