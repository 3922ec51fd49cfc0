namespace Vandrix;

/// <summary>A number as a colour: blue at 0, then cyan, green, yellow, red at 1.</summary>
public static class YbColorHelper
{
    public static Color PseudoColor(float value) => value switch
    {
        <= 0.25f => new Color(0, 4 * value, 1),
        <= 0.5f => new Color(0, 1, 1 - 4 * (value - 0.25f)),
        <= 0.75f => new Color(4 * (value - 0.5f), 1, 0),
        _ => new Color(1, 1 - 4 * (value - 0.75f), 0),
    };

    public static (byte R, byte G, byte B, byte A) PseudoColor32(float value)
    {
        Color color = PseudoColor(value);
        return (Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
    }

    private static byte Byte(float channel) => (byte)(Math.Clamp(channel, 0, 1) * 255);
}
