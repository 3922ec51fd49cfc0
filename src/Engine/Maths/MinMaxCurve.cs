namespace Engine;

public enum RangeMode { Constant, TwoConstants, Curve, TwoCurves }

/// <summary>A number, a range, a curve or a range between two curves, from which each use draws its value.</summary>
[TemplateRecord]
public sealed class MinMaxCurve
{
    public RangeMode Mode { get; }
    public float ConstantMin { get; }
    public float ConstantMax { get; }
    public AnimationCurve? CurveMin { get; }
    public AnimationCurve? CurveMax { get; }

    /// <summary>Of what the curves give; constants stand for themselves.</summary>
    public float Multiplier { get; init; } = 1;

    /// <summary>The value, when it is a single one.</summary>
    public float Constant => ConstantMax;

    public MinMaxCurve(float constant) => (Mode, ConstantMin, ConstantMax) = (RangeMode.Constant, constant, constant);
    public MinMaxCurve(float min, float max) => (Mode, ConstantMin, ConstantMax) = (RangeMode.TwoConstants, min, max);
    public MinMaxCurve(AnimationCurve curve) => (Mode, CurveMin, CurveMax) = (RangeMode.Curve, curve, curve);
    public MinMaxCurve(AnimationCurve min, AnimationCurve max) => (Mode, CurveMin, CurveMax) = (RangeMode.TwoCurves, min, max);

    public static implicit operator MinMaxCurve(float constant) => new(constant);

    /// <param name="time">0 to 1 along the curves</param>
    /// <param name="random">0 to 1 between the lower and the upper bound</param>
    public float Evaluate(float time, float random) => Mode switch
    {
        RangeMode.Constant => ConstantMax,
        RangeMode.TwoConstants => float.Lerp(ConstantMin, ConstantMax, random),
        RangeMode.Curve => CurveMax!.Evaluate(time) * Multiplier,
        _ => float.Lerp(CurveMin!.Evaluate(time), CurveMax!.Evaluate(time), random) * Multiplier,
    };
}
