/*
 * Scales a particle value by building a new one of the same mode. Constants are multiplied
 * themselves, so 2 to 4 by 3 gives 6 to 12; curves keep their keys and only Multiplier grows.
 */
namespace Vandrix;

public static class ParticleSystemExtension
{
    /// <summary>The same, so many times as large.</summary>
    public static MinMaxCurve Scaled(this MinMaxCurve value, float factor) => value.Mode switch
    {
        RangeMode.Constant => new MinMaxCurve(value.Constant * factor),
        RangeMode.TwoConstants => new MinMaxCurve(value.ConstantMin * factor, value.ConstantMax * factor),
        RangeMode.Curve => new MinMaxCurve(value.CurveMax!) { Multiplier = value.Multiplier * factor },
        _ => new MinMaxCurve(value.CurveMin!, value.CurveMax!) { Multiplier = value.Multiplier * factor },
    };
}
