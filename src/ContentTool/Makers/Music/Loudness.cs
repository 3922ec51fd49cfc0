using System.Runtime.Intrinsics;

namespace Vandrix.ContentTool;

/// <summary>
/// Loudness as it is heard, by ITU-R BS.1770: in LUFS, where a step of one is a decibel. Silence between notes does not count.
/// </summary>
internal static class Loudness
{
    private const double Silence = -70;

    public static double Of(int rate, float[] left, float[] right)
    {
        double[] energy = Energy(left, right, rate);
        int blocks = energy.Length;
        // Blocks of 0.4 seconds, a new one each 0.1 seconds.
        double[] loud =
            [.. Enumerable.Range(0, Math.Max(0, blocks - 3)).Select(i => (energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3]) / 4)];
        double gate = Decibels(Mean(loud, Silence)) - 10;
        return Decibels(Mean(loud, Math.Max(gate, Silence)));
    }

    private static double Decibels(double energy) => energy > 0 ? -0.691 + 10 * Math.Log10(energy) : -100;

    private static double Mean(double[] blocks, double gate) => blocks.Where(block => Decibels(block) > gate).DefaultIfEmpty(0).Average();

    /// <summary>The mean square of each tenth of a second, behind the two filters that stand for the head and the ear.</summary>
    private static double[] Energy(float[] left, float[] right, int rate)
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / rate), q = 0.7071752369554196, high = Math.Pow(10, 3.999843853973347 / 20);
        double middle = Math.Pow(high, 0.4996667741545416), a = 1 + k / q + k * k;
        var shelf = new Filter(
            (high
                + middle * k / q
                + k * k) / a, 2 * (k * k - high) / a, (high - middle * k / q + k * k) / a, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a);
        k = Math.Tan(Math.PI * 38.13547087602444 / rate);
        q = 0.5003270373238773;
        a = 1 + k / q + k * k;
        var bass = new Filter(1, -2, 1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a);
        int hop = rate / 10;
        var energy = new double[left.Length / hop];
        for (int block = 0; block < energy.Length; block++)
        {
            Vector128<double> sum = default;
            for (int i = block * hop; i < (block + 1) * hop; i++)
            {
                Vector128<double> heard = bass.Next(shelf.Next(Vector128.Create((double)left[i], right[i])));
                sum += heard * heard;
            }
            energy[block] = Vector128.Sum(sum) / hop;
        }
        return energy;
    }

    /// <summary>Both sides at once.</summary>
    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private Vector128<double> _first, _second;

        public Vector128<double> Next(Vector128<double> sample)
        {
            Vector128<double> next = sample * b0 + _first;
            _first = sample * b1 - next * a1 + _second;
            _second = sample * b2 - next * a2;
            return next;
        }
    }
}
