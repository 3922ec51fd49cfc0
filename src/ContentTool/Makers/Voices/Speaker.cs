namespace Vandrix.ContentTool;

/// <summary>Speaks syllables: a buzz and a breath go through four resonances, which move as a mouth does.</summary>
internal sealed class Speaker(Throat throat, int seed)
{
    public const int Rate = 22050;

    /// <summary>The mouth needs so long from a consonant to its vowel.</summary>
    private const float OpeningSeconds = 0.04f;
    private const float Loudness = 0.15f, Peak = 0.9f;

    /// <summary>Lips send high tones out into the room better than low ones. Without it a voice speaks into a pillow.</summary>
    private const float Lips = 0.85f;

    private readonly List<float> _samples = [];
    private readonly Random _noise = new(seed);
    private readonly Resonance[] _mouth = [new(80), new(110), new(170), new(260)];
    private readonly Resonance _hiss = new(900);
    private float _phase, _inside;
    private int _ownConsonants = seed;

    /// <summary>All lines come out about equally loud.</summary>
    public float[] Say(IEnumerable<Syllable> syllables)
    {
        foreach (Syllable syllable in syllables)
        {
            if (syllable.Vowels.Length == 0) Pause(syllable.Seconds / throat.Pace);
            else Say(syllable);
        }
        float level = MathF.Sqrt(_samples.Average(static sample => sample * sample));
        float gain = MathF.Min(Loudness / level, Peak / _samples.Max(MathF.Abs));
        return [.. _samples.Select(sample => sample * gain)];
    }

    /// <summary>The first three resonances of a grown man, in Hz.</summary>
    private static Vector3 ShapeOf(char letter) => letter switch
    {
        'a' => new(760, 1250, 2600),
        'e' => new(500, 1850, 2550),
        'i' or 'y' => new(310, 2250, 2950),
        'o' => new(500, 860, 2500),
        'u' or 'w' => new(340, 780, 2350),
        'b' or 'p' or 'm' or 'f' => new(260, 850, 2250),
        'g' or 'k' => new(280, 1950, 2400),
        'l' => new(360, 1150, 2750),
        _ => new(270, 1550, 2600),
    };

    private void Say(Syllable syllable)
    {
        char consonant = syllable.Consonant == '?' ? throat.Consonants[_ownConsonants++ % throat.Consonants.Length] : syllable.Consonant;
        Vector3 start = ShapeOf(consonant is ' ' or 'h' ? syllable.Vowels[0] : consonant);
        int first = _samples.Count;
        Sound(syllable, start, isSoft: consonant is 'm' or 'n' or 'l' or 'w' or 'y');
        Level(first, 1);

        (float seconds, float pitch, float level) = consonant switch
        {
            'h' => (0.05f, ShapeOf(syllable.Vowels[0]).Y, 0.22f),
            's' => (0.06f, 6000, 0.2f),
            'f' => (0.05f, 3600, 0.12f),
            't' => (0.025f, 4200, 0.4f),
            'k' => (0.03f, 2100, 0.4f),
            'p' => (0.02f, 900, 0.4f),
            'd' or 'g' or 'b' => (0.01f, start.Y, 0.3f),
            _ => (0, 0, 0),
        };
        if (seconds > 0) _samples.InsertRange(first, Hiss(seconds, pitch, level));
        Pause(0.012f);
    }

    /// <param name="isSoft">the consonant has a tone of its own, out of which the vowel swells</param>
    private void Sound(Syllable syllable, Vector3 start, bool isSoft)
    {
        float seconds = syllable.Seconds / throat.Pace, opening = isSoft ? 1.6f * OpeningSeconds : OpeningSeconds;
        for (int i = 0; i < seconds * Rate; i++)
        {
            float time = i / (float)Rate, along = time / seconds;
            float semitones = float.Lerp(syllable.From, syllable.To, Smooth(0, 1, along)) * throat.Range;
            semitones += throat.Tremble * MathF.Sin(time * 6.5f * MathF.Tau) - 0.8f * MathF.Exp(-time * 50);
            float swell = Smooth(0, isSoft ? 0.045f : 0.012f, time) * Smooth(seconds, seconds * 0.6f, time);
            Vector3 shape = Vector3.Lerp(start, VowelAt(syllable.Vowels, along), Smooth(0, opening, time)) * throat.Bright;

            float sample = (Buzz(throat.Pitch * MathF.Pow(2, semitones / 12)) + Noise() * throat.Breath * 0.5f) * swell;
            for (int r = 0; r < _mouth.Length; r++) sample = _mouth[r].Next(sample, r < 3 ? shape[r] : 3500 * throat.Bright);
            _samples.Add(sample - Lips * _inside);
            _inside = sample;
        }
    }

    private static Vector3 VowelAt(string vowels, float along)
    {
        float place = Smooth(0.25f, 0.85f, along) * (vowels.Length - 1);
        int index = (int)place;
        return Vector3.Lerp(ShapeOf(vowels[index]), ShapeOf(vowels[Math.Min(index + 1, vowels.Length - 1)]), place - index);
    }

    /// <summary>A saw tooth whose edge is rounded, so that it has nothing above what the rate can carry.</summary>
    private float Buzz(float pitch)
    {
        float step = pitch / Rate;
        _phase = (_phase + step) % 1;
        float sample = 2 * _phase - 1;
        if (_phase < step) sample += MathF.Pow(1 - _phase / step, 2);
        else if (_phase > 1 - step) sample -= MathF.Pow(1 + (_phase - 1) / step, 2);
        return sample;
    }

    private float Noise() => _noise.NextSingle() * 2 - 1;

    private float[] Hiss(float seconds, float pitch, float level)
    {
        var hiss = new float[(int)(seconds * Rate)];
        for (int i = 0; i < hiss.Length; i++) hiss[i] = _hiss.Next(Noise(), pitch) * MathF.Sin(MathF.PI * i / hiss.Length);
        float gain = level / MathF.Sqrt(hiss.Average(static sample => sample * sample));
        return [.. hiss.Select(sample => sample * gain)];
    }

    /// <summary>A tone that meets a resonance would else be many times louder than the next syllable.</summary>
    private void Level(int first, float level)
    {
        float gain = level / MathF.Sqrt(_samples.Skip(first).Average(static sample => sample * sample));
        for (int i = first; i < _samples.Count; i++) _samples[i] *= gain;
    }

    private void Pause(float seconds) => _samples.AddRange(new float[(int)(seconds * Rate)]);

    /// <param name="width">in Hz</param>
    private sealed class Resonance(float width)
    {
        private readonly float _decay = MathF.Exp(-MathF.PI * width * 1.5f / Rate);
        private float _last, _beforeLast;

        public float Next(float sample, float pitch)
        {
            float b = 2 * _decay * MathF.Cos(MathF.Tau * pitch / Rate), c = -_decay * _decay;
            float next = (1 - b - c) * sample + b * _last + c * _beforeLast;
            _beforeLast = _last;
            return _last = next;
        }
    }
}
