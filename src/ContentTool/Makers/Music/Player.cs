/*
 * Turns one Tone at a time into samples for a single Timbre. Play lets the sources add to one
 * cleared stretch: AddWaves for partials and saws, AddString for a plucked string, AddBreath for
 * noise. Shape then multiplies the sum by the note's loudness over time, so it has to come last.
 * The buffer, phases, gains and chance are shared by all notes and set anew for each, so one
 * Player must not play two notes at once. The order of the sources also fixes which random numbers
 * each of them gets.
 */
namespace Vandrix.ContentTool;

/// <summary>Plays the notes of one instrument, one after another, each into a stretch of its own.</summary>
internal sealed class Player(Timbre timbre, int rate)
{
    private const float VibratoRate = 5.2f, VibratoDelay = 0.16f;

    /// <summary>PERF: what glides is worked out anew only after so many samples.</summary>
    private const int Step = 32;
    /// <summary>
    /// One turn in 4096 steps, and an entry more so that Sine can read k + 1; phases must stay from
    /// 0 to below 1.
    /// </summary>
    private static readonly float[] s_sine = [.. Enumerable.Range(0, 4097).Select(static i => MathF.Sin(i / 4096f * MathF.Tau))];

    /// <summary>
    /// Counted in turns, the partials first and the saws after them.
    /// </summary>
    private readonly float[] _phases = new float[timbre.Partials.Length + timbre.Waves];
    private readonly float[] _gains = new float[timbre.Partials.Length];
    /// <summary>
    /// A factor per sample: a partial falls to 1/e in Fade seconds, and with a Fade of 0 it does
    /// not fall.
    /// </summary>
    private readonly float[] _fades = [.. timbre.Partials.Select(partial => partial.Fade > 0 ? MathF.Exp(-1 / (partial.Fade * rate)) : 1)];
    private float[] _samples = [];
    private Random _chance = new(0);

    /// <summary>The note's samples hold until the next one is played.</summary>
    public ReadOnlySpan<float> Play(in Tone tone)
    {
        // Equal notes at other places differ a little, and every build makes the same ones.
        _chance = new Random((int)(tone.Start * 1000) * 131 + (int)(tone.Pitch * 7));
        float held = timbre.Holds ? tone.Length : timbre.Length;
        var count = (int)((held + timbre.Release) * rate);
        if (_samples.Length < count) _samples = new float[count];
        Span<float> samples = _samples.AsSpan(0, count);
        samples.Clear();
        float pitch = timbre.Pitch > 0 ? timbre.Pitch : Hertz(tone.Pitch);
        float toPitch = timbre.Pitch > 0 ? timbre.Pitch : Hertz(tone.ToPitch);
        if (timbre.Partials.Length + timbre.Waves > 0) AddWaves(samples, pitch, toPitch, held);
        if (timbre.String > 0) AddString(samples, pitch, tone.Accent);
        foreach (Breath breath in timbre.Breaths) AddBreath(samples, breath);
        Shape(samples, held, tone.Accent);
        return samples;
    }

    private static float Hertz(float pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12);

    private static float Sine(float phase)
    {
        float at = phase * 4096;
        var k = (int)at;
        return s_sine[k] + (s_sine[k + 1] - s_sine[k]) * (at - k);
    }

    /// <summary>Overtones, and saw-toothed waves through a filter.</summary>
    private void AddWaves(Span<float> samples, float pitch, float toPitch, float held)
    {
        int partials = timbre.Partials.Length;
        for (int i = 0; i < partials; i++) _gains[i] = timbre.Partials[i].Gain;
        for (int i = 0; i < _phases.Length; i++) _phases[i] = i < partials ? 0 : _chance.NextSingle();
        float low = 0, band = 0, glide = MathF.Max(0.05f, MathF.Min(0.12f, held * 0.5f)), swing = _chance.NextSingle();
        float now = pitch, f = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % Step == 0)
            {
                float t = i / (float)rate;
                // A slide starts after 35% of the note: held for 1 second, it runs from 0.35 to
                // 0.47.
                now = toPitch == pitch ? pitch : float.Lerp(pitch, toPitch, Math.Clamp((t - held * 0.35f) / glide, 0, 1));
                // At 0.25 seconds less than a ten-thousandth of the bend is left, so it can end
                // there without a jump.
                if (timbre.Drop != 1 && t < 0.25f) now *= 1 + (timbre.Drop - 1) * MathF.Exp(-t * 38);
                if (timbre.Vibrato > 0 && t > VibratoDelay)
                {
                    float depth = MathF.Min(1, (t - VibratoDelay) * 3) * timbre.Vibrato;
                    // 0.0578 is about a semitone as a share of the pitch, so Vibrato counts in
                    // semitones.
                    now *= 1 + depth * 0.0578f * Sine((t * VibratoRate + swing) % 1);
                }
                float open = timbre.Bloom > 0 ? 1 - 0.7f * MathF.Exp(-t / timbre.Bloom) : 1;
                // The cap holds f below 0.97; tuned much higher, this kind of filter would run
                // away.
                f = 2 * MathF.Sin(MathF.PI * MathF.Min(0.16f, now * timbre.Bright * open / rate));
            }
            float sample = 0;
            for (int p = 0; p < partials; p++)
            {
                float turn = now * timbre.Partials[p].Ratio / rate;
                // Tones above half the rate would fold back as false ones; at 44100 this leaves
                // out what lies above 18522 hertz.
                if (turn > 0.42f) continue;
                _phases[p] += turn;
                _phases[p] -= (int)_phases[p];
                sample += Sine(_phases[p]) * _gains[p];
                _gains[p] *= _fades[p];
            }
            if (timbre.Waves > 0)
            {
                low += f * band;
                band += f * (Saws(now) - low - 1.1f * band);
                sample += low;
            }
            samples[i] += sample;
        }
    }

    private float Saws(float pitch)
    {
        float sum = 0;
        int first = timbre.Partials.Length;
        for (int w = 0; w < timbre.Waves; w++)
        {
            // Four saws with a Spread of 0.2 lie at -0.1, -0.033, 0.033 and 0.1 semitones; a
            // single one would divide by zero.
            float apart = timbre.Waves > 1 ? (w / (timbre.Waves - 1f) - 0.5f) * timbre.Spread : 0;
            float turn = pitch * (1 + apart * 0.0578f) / rate, phase = _phases[first + w] + turn;
            phase -= (int)phase;
            _phases[first + w] = phase;
            sum += phase * 2 - 1 - Corner(phase, turn);
        }
        return sum / MathF.Sqrt(timbre.Waves);
    }

    /// <summary>Rounds the edge of a saw's tooth, which would else sound of false pitches.</summary>
    private static float Corner(float phase, float turn)
    {
        if (phase < turn)
        {
            float t = phase / turn;
            // Just after the jump: at t = 0 the saw is -1 and so is this, which makes the sample
            // 0; at t = 1 nothing is changed.
            return t + t - t * t - 1;
        }
        if (phase > 1 - turn)
        {
            float t = (phase - 1) / turn;
            return t * t + t + t + 1;
        }
        return 0;
    }

    /// <summary>A burst of noise goes round a delay as long as the string and loses its edge with each round.</summary>
    private void AddString(Span<float> samples, float pitch, float accent)
    {
        // The averaging below delays by half a sample, which is taken off here to keep the string
        // in tune: 440 hertz at 44100 needs 100.23 samples, so the line gives 99.73.
        float period = rate / pitch - 0.5f;
        var length = (int)period;
        float part = period - length, ring = timbre.String * MathF.Pow(440 / pitch, 0.5f);
        // The string makes pitch * ring rounds in its ringing time, and after them a thousandth is
        // left.
        float keep = MathF.Pow(0.001f, 1 / (pitch * ring)), soft = 0;
        var line = new float[length + 1];
        for (int i = 0; i < line.Length; i++)
        {
            soft += (_chance.NextSingle() * 2 - 1 - soft) * Math.Clamp(0.35f + accent * 0.25f, 0.3f, 0.9f);
            line[i] = soft;
        }
        // Without its mean the string would push the whole wave aside.
        float mean = line.Average();
        for (int i = 0; i < line.Length; i++) line[i] -= mean;
        float before = 0;
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            int next = at + 1 == line.Length ? 0 : at + 1;
            // line[at] is the oldest sample, length + 1 behind, and line[next] is length behind;
            // part sets the delay between them.
            float read = line[at] * part + line[next] * (1 - part);
            samples[i] += read * 1.4f;
            line[at] = (read + before) * 0.5f * keep;
            before = read;
            at = next;
        }
    }

    private void AddBreath(Span<float> samples, in Breath breath)
    {
        var band = new NoiseBand();
        float level = 0, rise = breath.Gain / MathF.Max(1, breath.Rise * rate),
            keep = breath.Fade > 0 ? MathF.Exp(-1 / (breath.Fade * rate)) : 1;
        bool isFull = false;
        uint chance = (uint)_chance.Next();
        for (int i = 0; i < samples.Length; i++)
        {
            // PERF: the pitch changes slowly, and the library's chance takes three times as long.
            if (i % Step == 0) band.Tune(float.Lerp(breath.From, breath.To, i / (float)samples.Length) / rate, breath.Width);
            chance = chance * 1664525 + 1013904223;
            level = isFull ? level * keep : level + rise;
            isFull |= level >= breath.Gain;
            // Only a burst that is past its peak may end here, as the rise begins just as quietly.
            if (isFull && level < breath.Gain * 0.0005f) return;
            samples[i] += band.Next((int)chance * (1f / int.MaxValue)) * level;
        }
    }

    private void Shape(Span<float> samples, float held, float accent)
    {
        float sunken = 1, sink = MathF.Exp(-5f / rate);
        for (int i = 0; i < samples.Length; i++)
        {
            float t = i / (float)rate, level = MathF.Min(1, t / timbre.Attack) * accent;
            sunken *= sink;
            // Sinks from 1 towards Sustain, 63% of the way in the first 0.2 seconds.
            level *= timbre.Sustain + (1 - timbre.Sustain) * sunken;
            if (t > held)
            {
                float left = MathF.Max(0, 1 - (t - held) / timbre.Release);
                // Squared, so halfway through Release a quarter is left.
                level *= left * left;
            }
            samples[i] *= level;
        }
    }
}
