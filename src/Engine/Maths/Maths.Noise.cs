/*
 * Computes gradient noise: Noise blends the slopes at the four corners of a grid cell, each
 * corner's direction being drawn from a shuffled table filled once from a fixed seed, so equal
 * coordinates give equal values in every run.
 */
namespace Engine;

public static partial class Maths
{
    private static readonly byte[] s_permutation = MakePermutation();

    /// <summary>Smooth noise over the plane, 0 to 1; 0.5 at whole coordinates.</summary>
    public static float Noise(float x, float y)
    {
        float fx = MathF.Floor(x), fy = MathF.Floor(y);
        // Masking repeats the pattern every 256 cells and also works for negative cells: -1
        // becomes 255.
        int ix = (int)fx & 255, iy = (int)fy & 255;
        x -= fx;
        y -= fy;
        float u = Fade(x), v = Fade(y);
        float below = float.Lerp(Slope(ix, iy, x, y), Slope(ix + 1, iy, x - 1, y), u);
        float above = float.Lerp(Slope(ix, iy + 1, x, y - 1), Slope(ix + 1, iy + 1, x - 1, y - 1), u);
        return Math.Clamp(0.5f + 0.69f * float.Lerp(below, above, v), 0, 1);
    }

    /// <summary>
    /// Flat at 0 and 1, so neighbouring cells join without a crease.
    /// </summary>
    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    private static float Slope(int ix, int iy, float x, float y)
    {
        int corner = s_permutation[(s_permutation[ix & 255] + iy) & 255];
        float angle = corner * (MathF.Tau / 256);
        return MathF.Cos(angle) * x + MathF.Sin(angle) * y;
    }

    private static byte[] MakePermutation()
    {
        var order = new byte[256];
        for (int i = 0; i < 256; i++) order[i] = (byte)i;
        uint state = 12345;
        // Swapping keeps each byte value in the table exactly once.
        for (int i = 255; i > 0; i--)
        {
            state = state * 1664525 + 1013904223;
            int k = (int)((state >> 8) % (uint)(i + 1));
            (order[i], order[k]) = (order[k], order[i]);
        }
        return order;
    }
}
