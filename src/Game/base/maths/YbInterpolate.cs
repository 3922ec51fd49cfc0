/*
 * Turns elapsed time into a value between a start and start + distance along a chosen curve. An
 * EaseType picks a function from a table, and the vector and colour overloads run a given function
 * once for each component. Each scalar easing first makes a ratio of time and duration through In,
 * Out or InOut, which hold it at its end value once the duration has passed, and then shapes that
 * ratio. Nothing but the constant table is kept, so calls depend on no earlier ones.
 */
namespace Vandrix;

/// <summary>Ways from one value to another: easings here, sequences of points in the other files.</summary>
public static partial class YbInterpolate
{
    /// <summary>
    /// Stretches a ratio of 0 to 1 over a quarter of a sine wave.
    /// </summary>
    private const float HalfPi = MathF.PI / 2;

    /// <summary>
    /// The value at a moment of a motion that begins at <paramref name="start"/> and covers <paramref name="distance"/> in
    /// <paramref name="duration"/>.
    /// </summary>
    public delegate float Function(float start, float distance, float elapsedTime, float duration);

    /// <summary>
    /// The values index s_functions, so both must keep the same order. The range check in Ease
    /// names the last member: one added behind it yields null until that bound moves too.
    /// </summary>
    public enum EaseType
    {
        Linear, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic, EaseInQuart, EaseOutQuart,
        EaseInOutQuart,
        EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine, EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo,
        EaseInCirc, EaseOutCirc, EaseInOutCirc,
    }

    /// <summary>
    /// One entry for each EaseType, at the index of its number; an entry out of place would
    /// silently give another curve.
    /// </summary>
    private static readonly Function[] s_functions =
    [
        Linear, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic, EaseInQuart, EaseOutQuart,
        EaseInOutQuart,
        EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine, EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo,
        EaseInCirc, EaseOutCirc, EaseInOutCirc,
    ];

    /// <summary>None for an unknown number.</summary>
    public static Function? Ease(EaseType type) => type is >= 0 and <= EaseType.EaseInOutCirc ? s_functions[(int)type] : null;

    /// <summary>
    /// Takes the distance, not the end point. The easings here use distance only as a factor, so
    /// the axes advance by the same fraction and the point stays on the straight line.
    /// </summary>
    public static Vector3 Ease(Function ease, Vector3 start, Vector3 distance, float elapsedTime, float duration) => new(
        ease(start.X, distance.X, elapsedTime, duration),
        ease(start.Y, distance.Y, elapsedTime, duration),
        ease(start.Z, distance.Z, elapsedTime, duration));

    /// <param name="isAlpha">false: the colour is opaque</param>
    public static Color Ease(Function ease, Color start, Color distance, float elapsedTime, float duration, bool isAlpha) => new(
        ease(start.R, distance.R, elapsedTime, duration),
        ease(start.G, distance.G, elapsedTime, duration),
        ease(start.B, distance.B, elapsedTime, duration),
        isAlpha ? ease(start.A, distance.A, elapsedTime, duration) : 1);

    // After the duration they stay at the end; before 0 they go on backwards.

    public static float Linear(
        float start, float distance, float elapsedTime, float duration) => start + distance * In(elapsedTime, duration);

    public static float EaseInQuad(float start, float distance, float elapsedTime, float duration)
    {
        // Halfway through the time, t = 0.5 gives 0.25 of the distance.
        float t = In(elapsedTime, duration);
        return start + distance * t * t;
    }

    public static float EaseOutQuad(float start, float distance, float elapsedTime, float duration)
    {
        float t = In(elapsedTime, duration);
        // t * (t - 2) runs from 0 to -1, hence the minus. At t = 0.5 it is -0.75, so three
        // quarters are covered.
        return start - distance * t * (t - 2);
    }

    public static float EaseInOutQuad(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration), w = u - 1;
        // Both halves meet at u = 1 with half the distance. The second shifts by 1, not by 2 as
        // the higher powers do: at u = 2, w = 1 gives -1 - 1 = -2, the full distance.
        return u < 1 ? start + distance / 2 * u * u : start - distance / 2 * (w * (w - 2) - 1);
    }

    public static float EaseInCubic(float start, float distance, float elapsedTime, float duration)
    {
        float t = In(elapsedTime, duration);
        return start + distance * t * t * t;
    }

    public static float EaseOutCubic(float start, float distance, float elapsedTime, float duration)
    {
        float v = Out(elapsedTime, duration);
        // v climbs from -1 to 0, so its cube plus 1 climbs from 0 to 1; at half time -0.125 + 1 =
        // 0.875.
        return start + distance * (v * v * v + 1);
    }

    public static float EaseInOutCubic(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration), w = u - 2;
        // w runs from -1 to 0 in the second half: the bracket goes from 1 to 2, which times
        // distance / 2 continues from the middle to the end.
        return u < 1 ? start + distance / 2 * u * u * u : start + distance / 2 * (w * w * w + 2);
    }

    public static float EaseInQuart(float start, float distance, float elapsedTime, float duration)
    {
        float t = In(elapsedTime, duration);
        return start + distance * t * t * t * t;
    }

    public static float EaseOutQuart(float start, float distance, float elapsedTime, float duration)
    {
        float v = Out(elapsedTime, duration);
        // An even power drops the sign of v, so the bracket runs from 0 to -1 and is subtracted,
        // unlike in the cubic and quintic forms.
        return start - distance * (v * v * v * v - 1);
    }

    public static float EaseInOutQuart(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration), w = u - 2;
        // The second bracket runs from -1 to -2, again an even power and so subtracted.
        return u < 1 ? start + distance / 2 * u * u * u * u : start - distance / 2 * (w * w * w * w - 2);
    }

    public static float EaseInQuint(float start, float distance, float elapsedTime, float duration)
    {
        float t = In(elapsedTime, duration);
        return start + distance * t * t * t * t * t;
    }

    public static float EaseOutQuint(float start, float distance, float elapsedTime, float duration)
    {
        float v = Out(elapsedTime, duration);
        return start + distance * (v * v * v * v * v + 1);
    }

    public static float EaseInOutQuint(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration), w = u - 2;
        return u < 1 ? start + distance / 2 * u * u * u * u * u : start + distance / 2 * (w * w * w * w * w + 2);
    }

    /// <summary>
    /// The cosine falls from 1 to 0, slowly at first, and what it still holds is taken off the end
    /// value.
    /// </summary>
    public static float EaseInSine(float start, float distance, float elapsedTime, float duration) =>
        start + distance - distance * MathF.Cos(In(elapsedTime, duration) * HalfPi);
    public static float EaseOutSine(float start, float distance, float elapsedTime, float duration) =>
        start + distance * MathF.Sin(In(elapsedTime, duration) * HalfPi);
    /// <summary>
    /// The cosine falls from 1 to -1 over half a wave, so the bracket goes from 0 to -2. At a
    /// quarter of the time about 0.15 of the distance is covered.
    /// </summary>
    public static float EaseInOutSine(float start, float distance, float elapsedTime, float duration) =>
        start - distance / 2 * (MathF.Cos(MathF.PI * In(elapsedTime, duration)) - 1);

    // The exponential ones stop a thousandth short of their ends.

    public static float EaseInExpo(float start, float distance, float elapsedTime, float duration) =>
        start + distance * MathF.Pow(2, 10 * (In(elapsedTime, duration) - 1));
    public static float EaseOutExpo(float start, float distance, float elapsedTime, float duration) =>
        start + distance * (1 - MathF.Pow(2, -10 * In(elapsedTime, duration)));

    public static float EaseInOutExpo(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration);
        // Both branches give half the distance at u = 1. The gap at either end is 2^-10 / 2, about
        // 0.0005 of the distance.
        return u < 1 ? start + distance / 2 * MathF.Pow(2, 10 * (u - 1)) : start + distance / 2 * (2 - MathF.Pow(2, -10 * (u - 1)));
    }

    public static float EaseInCirc(float start, float distance, float elapsedTime, float duration)
    {
        float t = In(elapsedTime, duration);
        // Follows a quarter circle: at t = 0.5 the root is about 0.866, so 0.134 of the distance
        // is covered.
        return start - distance * (MathF.Sqrt(1 - t * t) - 1);
    }

    public static float EaseOutCirc(float start, float distance, float elapsedTime, float duration)
    {
        float v = Out(elapsedTime, duration);
        // Needs a time of 0 or more: below it v is less than -1 and the root is NaN.
        return start + distance * MathF.Sqrt(1 - v * v);
    }

    public static float EaseInOutCirc(float start, float distance, float elapsedTime, float duration)
    {
        float u = InOut(elapsedTime, duration), w = u - 2;
        // At u = 1 both roots are 0, which leaves half the distance from either side.
        return u < 1 ? start - distance / 2 * (MathF.Sqrt(1 - u * u) - 1) : start + distance / 2 * (MathF.Sqrt(1 - w * w) + 1);
    }

    /// <summary>
    /// Ratio from 0 to 1. Comparing before dividing also gives the end for a duration of 0 once
    /// some time has passed.
    /// </summary>
    private static float In(float e, float d) => e > d ? 1 : e / d;
    /// <summary>
    /// Ratio less 1, from -1 to 0, so that the power curves slow down towards the end.
    /// </summary>
    private static float Out(float e, float d) => e > d ? 0 : e / d - 1;
    /// <summary>
    /// Ratio from 0 to 2, with 1 at half the duration, where the callers change branches: 3 of 4
    /// seconds give 1.5.
    /// </summary>
    private static float InOut(float e, float d) => e > d ? 2 : e / (d / 2);
}
