/*
 * Interpolates a number over time from an array of keys, using cubic Hermite segments. Evaluate
 * scans the array from the front and relies on ascending times, which neither the constructor nor
 * the setter checks. The factories choose tangents that make the cubic come out flat or straight.
 * The array is kept by reference, so a changed element shows in the next Evaluate; Copy gives the
 * new curve its own array.
 */
namespace Engine;

/// <summary>One point of a curve; tangents are in value per time.</summary>
public record struct Keyframe(float Time, float Value, float InTangent = 0, float OutTangent = 0);

/// <summary>A value over time: cubic between keys, constant beyond the ends.</summary>
[TemplateRecord]
public sealed class AnimationCurve
{
    private Keyframe[] _keys;

    public AnimationCurve(params Keyframe[] keys) => _keys = keys;

    /// <summary>In ascending time.</summary>
    public Keyframe[] Keys
    {
        get => _keys;
        set => _keys = value;
    }

    public float Evaluate(float time)
    {
        Keyframe[] keys = _keys;
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        // The end checks leave time between the first and last key, so the scan stops inside the
        // array. Of keys sharing a time it passes them all, so the last one counts and span stays
        // above zero.
        int next = 1;
        while (keys[next].Time <= time) next++;
        ref readonly Keyframe a = ref keys[next - 1], b = ref keys[next];
        // An infinite tangent means a step.
        if (!float.IsFinite(a.OutTangent) || !float.IsFinite(b.InTangent)) return a.Value;
        // Tangents are per unit of time but t runs 0 to 1, hence the factor span. From (0, 0) to
        // (2, 4) with slopes 2, time 1 gives t = 0.5 and 0.5 + 2 - 0.5 = 2.
        float span = b.Time - a.Time, t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutTangent
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InTangent;
    }

    public static AnimationCurve Constant(float value) => new(new Keyframe(0, value));

    public static AnimationCurve Linear(float t0, float v0, float t1, float v1)
    {
        float slope = t1 == t0 ? 0 : (v1 - v0) / (t1 - t0);
        return new AnimationCurve(new Keyframe(t0, v0, slope, slope), new Keyframe(t1, v1, slope, slope));
    }

    /// <summary>Straight lines from point to point.</summary>
    public static AnimationCurve Through(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var keys = new Keyframe[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            // A corner gets a different slope on each side, which keeps both neighbouring segments
            // straight. The outer slopes are never evaluated, as the curve is constant there.
            float before = i == 0 ? 0 : Slope(points[i - 1], points[i]),
                after = i == points.Length - 1 ? 0 : Slope(points[i], points[i + 1]);
            keys[i] = new Keyframe(points[i].Time, points[i].Value, before, after);
        }
        return new AnimationCurve(keys);
    }

    public AnimationCurve Copy() => new([.. _keys]);

    private static float Slope((float Time, float Value) a, (float Time, float Value) b) =>
        a.Time == b.Time ? 0 : (b.Value - a.Value) / (b.Time - a.Time);
}
