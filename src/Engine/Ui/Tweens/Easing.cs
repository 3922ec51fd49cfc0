/*
 * Turns linear progress into eased progress. Get splits the enum number into a curve and a form,
 * In gives the accelerating curve, and the other two forms are mirrored from it.
 */
namespace Engine.Ui;

/// <summary>The curves behind <see cref="Ease"/>.</summary>
public static class Easing
{
    private const float Back = 1.70158f;

    public static float Get(Ease ease, float from, float to, float t) => from + (to - from) * Get(ease, t);

    private static float Get(Ease ease, float t)
    {
        if (ease == Ease.Linear) return t;
        // The ends are set here because the power curve would give 1/1024 at 0.
        if (t is <= 0 or >= 1) return t <= 0 ? 0 : 1;
        // Three numbers in a row share a curve: 5 gives kind 1, the square, and remainder 1, the
        // mirrored form, so t = 0.25 becomes 1 - 0.75 * 0.75 = 0.4375.
        int kind = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(kind, t),
            1 => 1 - In(kind, 1 - t),
            _ => t < 0.5f ? In(kind, t * 2) / 2 : 1 - In(kind, 2 - t * 2) / 2,
        };
    }

    /// <summary>The speeding-up form; the others are made of it.</summary>
    private static float In(int kind, float t) => kind switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t * t * ((Back + 1) * t - Back),
        8 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - Bounce(1 - t),
    };

    private static float Bounce(float t)
    {
        // This is 2.75 squared, so the first arc reaches 1 at t = 1 / 2.75; the later ones dip to
        // 0.75, 0.9375 and 0.984375.
        const float Height = 7.5625f;
        if (t < 1 / 2.75f) return Height * t * t;
        if (t < 2 / 2.75f) return Height * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f;
        if (t < 2.5f / 2.75f) return Height * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f;
        return Height * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f;
    }
}
