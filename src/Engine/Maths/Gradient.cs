/*
 * Evaluates colour and alpha from two separate key lists through the shared Between, which needs
 * each list in ascending time and holds the end values outside it.
 */
namespace Engine;

/// <summary>Colours over 0..1, with alpha keys of their own.</summary>
[TemplateRecord]
public sealed class Gradient
{
    public (Color Color, float Time)[] ColorKeys { get; set; } = [(Color.White, 0)];
    public (float Alpha, float Time)[] AlphaKeys { get; set; } = [(1, 0)];

    public Color Evaluate(float time)
    {
        Color color = Between(ColorKeys, time, static (a, b, t) => Color.Lerp(a, b, t));
        // Alpha from the colour keys is overwritten here.
        return color with { A = Between(AlphaKeys, time, static (a, b, t) => float.Lerp(a, b, t)) };
    }

    /// <summary>One list of keys for colour and alpha.</summary>
    public static Gradient Of(params (float Time, Color Color)[] keys) => new()
    {
        ColorKeys = [.. keys.Select(static k => (k.Color, k.Time))],
        AlphaKeys = [.. keys.Select(static k => (k.Color.A, k.Time))],
    };

    public Gradient Copy() => new() { ColorKeys = [.. ColorKeys], AlphaKeys = [.. AlphaKeys] };

    private static T Between<T>((T Value, float Time)[] keys, float time, Func<T, T, float, T> mix)
    {
        // Without keys the result is zero: black, or alpha 0.
        if (keys.Length == 0) return default!;
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time >= keys[i].Time) continue;
            (T a, float t0) = keys[i - 1];
            (T b, float t1) = keys[i];
            // Here t0 <= time < t1, so the divisor is positive even where keys share a time.
            return mix(a, b, (time - t0) / (t1 - t0));
        }
        return keys[^1].Value;
    }
}
