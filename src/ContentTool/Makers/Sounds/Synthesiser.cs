namespace Vandrix.ContentTool;

/// <summary>Adds notes to a stretch of sound.</summary>
internal sealed class Synthesiser(int rate, float seconds)
{
    private const float Silence = 0.002f;
    private float[] _samples = new float[(int)(rate * seconds)];
    private bool _goesRound;

    /// <summary>Begins with what is there already.</summary>
    public Synthesiser(int rate, float[] samples) : this(rate, 0f) => _samples = samples;

    /// <param name="pitch">in Hz; ToPitch: where it slides to</param>
    /// <param name="length">in seconds, for instruments that hold; 0 takes their own</param>
    public void Play(Instrument instrument, float start, float pitch, float toPitch, float length, float volume)
    {
        if (length <= 0) length = instrument.Length;
        float tail = instrument.Holds ? 0.08f : instrument.Length;
        float whole = instrument.Holds ? length + tail : MathF.Max(length, instrument.Length);
        int first = (int)(start * rate), count = (int)(whole * rate);
        Partial[] partials = instrument.Partials;
        var phases = new float[partials.Length];
        float[] gains = [.. partials.Select(partial => partial.Gain * 0.5f)];
        float[] fades = [.. partials.Select(partial => partial.Fade > 0 ? MathF.Exp(-1 / (partial.Fade * rate)) : 1)];
        // Equal sounds come out equal, but two notes side by side do not share their noise.
        var noise = new Random(HashCode(instrument, start, pitch));
        NoiseBand[] bands = [.. instrument.Breaths.Select(_ => new NoiseBand())];
        for (int i = 0; i < count; i++)
        {
            float t = i / (float)rate, along = t / whole, sample = 0, now = float.Lerp(pitch, toPitch, MathF.Min(1, t / length));
            if (instrument.Drop != 1 && t < 0.2f) now *= 1 + (instrument.Drop - 1) * MathF.Exp(-t * 45);
            float level = MathF.Min(1, t / instrument.Rise) * (instrument.Holds
                ? Math.Clamp((whole - t) / tail, 0, 1)
                : Math.Clamp((whole - t) * 60, 0, 1));
            for (int p = 0; p < phases.Length; p++)
            {
                float turn = now * partials[p].Ratio / rate;
                if (turn > 0.45f) continue;
                phases[p] += turn;
                if (phases[p] >= 1) phases[p] -= 1;
                sample += MathF.Sin(phases[p] * MathF.Tau) * gains[p];
                gains[p] *= fades[p];
            }
            for (int b = 0; b < bands.Length; b++)
            {
                Breath breath = instrument.Breaths[b];
                float envelope = t < breath.Rise ? t / breath.Rise : breath.Fade > 0 ? MathF.Exp(-(t - breath.Rise) / breath.Fade) : 1;
                sample += bands[b].Next(
                    noise.NextSingle() * 2 - 1, float.Lerp(breath.From, breath.To, along) / rate, breath.Width) * envelope * breath.Gain;
            }
            int at = first + i;
            if (at < _samples.Length) _samples[at] += sample * level * volume;
        }
    }

    /// <summary>The sound begins anew after so many seconds. What rings on then is heard at its beginning.</summary>
    public void GoRound(float length)
    {
        var round = new float[(int)(rate * length)];
        for (int i = 0; i < _samples.Length; i++) round[i % round.Length] += _samples[i];
        (_samples, _goesRound) = (round, true);
    }

    /// <summary>
    /// A WAV file with one channel. What would be too loud is pressed down softly; the sound ends where it is no longer heard.
    /// </summary>
    public byte[] ToWav()
    {
        int length = _goesRound ? _samples.Length : Array.FindLastIndex(_samples, sample => MathF.Abs(sample) > Silence) + 1;
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write("RIFF"u8);
        writer.Write(36 + length * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(rate);
        writer.Write(rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length * 2);
        for (int i = 0; i < length; i++)
        {
            float end = _goesRound ? 1 : Math.Clamp((length - i) / (rate * 0.01f), 0, 1);
            writer.Write((short)(MathF.Tanh(_samples[i]) * end * short.MaxValue));
        }
        return bytes.ToArray();
    }

    private static int HashCode(Instrument instrument, float start, float pitch) =>
        (int)(start * 7919) * 31 + (int)(pitch * 17) + (int)(instrument.Length * 1000);
}
