namespace Vandrix.ContentTool;

/// <summary>Pictures of tunes for those who cannot listen just now: the wave on top, below it the spectrum from 40 Hz to 16 kHz.</summary>
internal static class MusicSheet
{
    private const int Wide = 1500, WaveHigh = 160, High = 480, Window = 4096;

    public static int Run(string folder, string[] names)
    {
        var source = new SourceFolder(Resources.Folders[0]);
        var mistakes = new Mistakes();
        Directory.CreateDirectory(folder);
        foreach (string file in source.Files("music", ".txt"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (names.Length > 0 && !names.Any(part => name.Contains(part, StringComparison.Ordinal))) continue;
            int before = mistakes.Count;
            var score = new Score(file, source.Text(file), mistakes);
            if (mistakes.Count > before) continue;
            float[][] sides = TuneMaker.Play(score);
            using SKBitmap picture = Draw(sides);
            string path = Path.Combine(folder, name + ".png");
            File.WriteAllBytes(path, MadeFile.Png(path, picture).Bytes);
            Console.WriteLine($"{name}: {Tell(sides)}");
        }
        foreach (SourceError mistake in mistakes.All) Console.WriteLine(mistake);
        return mistakes.Count > 0 ? 1 : 0;
    }

    private static string Tell(float[][] sides)
    {
        float peak = sides.Max(static side => side.Max(MathF.Abs)), seam = sides.Max(static side => MathF.Abs(side[0] - side[^1]));
        double[] parts = [40, 250, 1000, 4000, 16000];
        float[] spectrum = Spectrum(sides[0], sides[0].Length / 3, 16);
        double Energy(double from, double to) =>
            10 * Math.Log10(spectrum.Where((_, i) => i * (double)TuneMaker.Rate / Window is var hertz && hertz >= from && hertz < to).Sum()
                + 1e-12);
        string bands = string.Join(" ", parts.Zip(parts.Skip(1), (from, to) => $"{Energy(from, to):0}"));
        return $"{sides[0].Length / (double)TuneMaker.Rate:0.0} s, {Loudness.Of(TuneMaker.Rate, sides[0], sides[1]):0.0} LUFS, peak {peak:0.00}, seam {seam:0.000}, "
            + $"below 250/1000/4000/16000 Hz {bands} dB";
    }

    private static SKBitmap Draw(float[][] sides)
    {
        var picture = new SKBitmap(Wide, WaveHigh + High);
        picture.Erase(SKColors.Black);
        int step = sides[0].Length / Wide;
        for (int x = 0; x < Wide; x++)
        {
            for (int side = 0; side < 2; side++)
            {
                ReadOnlySpan<float> piece = sides[side].AsSpan(x * step, step);
                float high = 0;
                foreach (float sample in piece) high = MathF.Max(high, MathF.Abs(sample));
                var reach = (int)(high * WaveHigh / 2);
                for (int y = 0; y < reach; y++) picture.SetPixel(x, WaveHigh / 2 + (side == 0 ? -1 - y : y), SKColors.Orange);
            }
            float[] spectrum = Spectrum(sides[0], x * step, 1);
            for (int y = 0; y < High; y++)
            {
                double hertz = 40 * Math.Pow(400, 1 - y / (double)High);
                float decibels = 10 * MathF.Log10(spectrum[(int)(hertz * Window / TuneMaker.Rate)] + 1e-12f);
                var light = (byte)Math.Clamp((decibels + 85) * 3.6f, 0, 255);
                picture.SetPixel(x, WaveHigh + y, new SKColor(light, (byte)(light * light / 255), (byte)(light / 3)));
            }
        }
        return picture;
    }

    /// <summary>The mean energy of each pitch over so many stretches.</summary>
    private static float[] Spectrum(float[] samples, int start, int count)
    {
        var sum = new float[Window / 2];
        for (int n = 0; n < count; n++)
        {
            var wave = new System.Numerics.Complex[Window];
            for (int i = 0; i < Window; i++)
                wave[i] = samples[(start + n * TuneMaker.Rate / 2 + i) % samples.Length] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Window));
            Transform(wave);
            for (int i = 0; i < sum.Length; i++) sum[i] += (float)(wave[i].Magnitude * wave[i].Magnitude * 16 / Window / Window / count);
        }
        return sum;
    }

    private static void Transform(System.Numerics.Complex[] wave)
    {
        int length = wave.Length;
        for (int i = 1, k = 0; i < length; i++)
        {
            int bit = length >> 1;
            for (; (k & bit) != 0; bit >>= 1) k ^= bit;
            k ^= bit;
            if (i < k) (wave[i], wave[k]) = (wave[k], wave[i]);
        }
        for (int size = 2; size <= length; size <<= 1)
        {
            var turn = System.Numerics.Complex.FromPolarCoordinates(1, -Math.Tau / size);
            for (int start = 0; start < length; start += size)
            {
                System.Numerics.Complex by = 1;
                for (int i = start; i < start + size / 2; i++, by *= turn)
                {
                    System.Numerics.Complex odd = wave[i + size / 2] * by;
                    (wave[i], wave[i + size / 2]) = (wave[i] + odd, wave[i] - odd);
                }
            }
        }
    }
}
