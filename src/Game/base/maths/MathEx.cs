namespace Vandrix;

public static class MathEx
{
    public static float LerpWithoutClamp(float a, float b, float t) => a + (b - a) * t;

    /// <summary>Down to a multiple of the unit.</summary>
    public static int FloorInt(float source, int unit) => unit * (int)MathF.Floor(source / unit);

    /// <summary>Up to a multiple of the unit.</summary>
    public static int CeilToInt(float source, int unit) => unit * (int)MathF.Ceiling(source / unit);

    /// <summary>The same angle from -180 up to, but not including, 180 degrees; 0 for what is no angle.</summary>
    public static float ClampAngleDelta(float value)
    {
        if (!float.IsFinite(value)) return 0;
        value %= 360;
        return value < -180 ? value + 360 : value >= 180 ? value - 360 : value;
    }
}
