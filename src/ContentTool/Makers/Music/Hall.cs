/*
 * Adds echo to a tune by sending its sound round eight delay lines that feed each other. For every
 * sample Fill reads the lines, dulls and mixes them, and writes them back weakened, with the new
 * sound on top. It adds to left and right, so what they hold already stays.
 */
namespace Vandrix.ContentTool;

/// <summary>The room in which a tune is played. The sound goes round in it, so the end is still heard at the beginning.</summary>
internal static class Hall
{
    private const float Shortest = 0.0257f;
    private static readonly float[] s_ways = [1, 1.13f, 1.31f, 1.47f, 1.69f, 1.88f, 2.09f, 2.31f];

    /// <param name="seconds">until the echo is a thousandth</param>
    public static void Fill(ReadOnlySpan<float> from, float[] left, float[] right, int rate, float seconds)
    {
        // The | 1 makes each length odd and never zero: 1.13 gives 1280 at a rate of 44100, hence
        // 1281.
        float[][] lines = [.. s_ways.Select(way => new float[(int)(way * Shortest * rate) | 1])];
        float[] keeps = [.. lines.Select(line => MathF.Pow(0.001f, line.Length / (seconds * rate)))];
        var at = new int[lines.Length];
        var dull = new float[lines.Length];
        var heard = new float[lines.Length];
        int ahead = Math.Min(from.Length, (int)(seconds * rate));
        // Below zero the tune's end runs through unheard, only to fill the lines.
        for (int i = -ahead; i < from.Length; i++)
        {
            float sum = 0, sent = from[i < 0 ? i + from.Length : i];
            for (int k = 0; k < lines.Length; k++)
            {
                dull[k] += (lines[k][at[k]] - dull[k]) * 0.55f;
                heard[k] = dull[k];
                sum += dull[k];
            }
            // Taking twice the mean from each line spreads the sound among them without gain or
            // loss.
            sum *= 2f / lines.Length;
            for (int k = 0; k < lines.Length; k++)
            {
                lines[k][at[k]] = (heard[k] - sum) * keeps[k] + sent;
                if (++at[k] == lines[k].Length) at[k] = 0;
            }
            if (i < 0) continue;
            left[i] += (heard[0] - heard[2] + heard[4] - heard[6]) * 0.35f;
            right[i] += (heard[1] - heard[3] + heard[5] - heard[7]) * 0.35f;
        }
    }
}
