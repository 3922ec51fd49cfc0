namespace Vandrix.ContentTool;

/// <summary>Makes tunes out of scores: plays every voice, sets it as loud as it is meant to be heard, and puts all into one hall.</summary>
internal static class TuneMaker
{
    public const int Rate = 44100;

    /// <summary>All tunes are equally loud, in LUFS, and no wave is higher than this share of full scale.</summary>
    public const double Level = -19;
    public const float Ceiling = 0.7f;
    private const float LookAhead = 0.006f;
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Sounds", "Makers/Music", "Build/Files"];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        source.Files("music", ".txt").Select(file => new Job(
            "tune " + Path.GetFileNameWithoutExtension(file),
            [file],
            s_code,
            mistakes =>
            {
                var score = new Score(file, source.Text(file), mistakes);
                return mistakes.Count > 0 ? [] : [new MadeFile(PathOf(file), OggFile.Write(Rate, Play(score)))];
            }));

    /// <summary>The left and the right side.</summary>
    public static float[][] Play(Score score)
    {
        var frames = (int)Math.Round(score.Length * score.Eighth * Rate);
        float[] left = new float[frames], right = new float[frames], sent = new float[frames];
        // A minute of one channel takes 10 MB, and several tunes are made at once.
        float[] ownLeft = new float[frames], ownRight = new float[frames];
        foreach (ScoreVoice voice in score.Voices.Where(static voice => voice.Tones.Count > 0))
        {
            Array.Clear(ownLeft);
            Array.Clear(ownRight);
            Perform(voice, ownLeft, ownRight);
            for (int i = 0; i < frames; i++)
            {
                left[i] += ownLeft[i];
                right[i] += ownRight[i];
                sent[i] += (ownLeft[i] + ownRight[i]) * voice.Room;
            }
        }
        if (score.Room > 0) Hall.Fill(sent, left, right, Rate, score.Room);
        Raise(Level - Loudness.Of(Rate, left, right), left, right);
        Limit(left, right, ownLeft);
        Raise(Level - Loudness.Of(Rate, left, right), left, right);
        return [left, right];
    }

    private static string PathOf(string file)
    {
        string name = Path.GetFileNameWithoutExtension(file);
        return name.StartsWith("bgm_", StringComparison.Ordinal) ? $"BGM/{name}.ogg" : $"MiniGame/DizeZiver/Music_pack/{name}.ogg";
    }

    /// <summary>Adds a voice to silence, as loud as it is meant to be heard.</summary>
    private static void Perform(ScoreVoice voice, float[] left, float[] right)
    {
        var player = new Player(voice.Timbre, Rate);
        foreach (Tone tone in voice.Tones)
        {
            ReadOnlySpan<float> samples = player.Play(tone);
            float side = Math.Clamp(voice.Side + voice.Wide * (tone.Pitch - 66) / 24, -1, 1), turn = (side + 1) * MathF.PI / 4;
            float toLeft = MathF.Cos(turn), toRight = MathF.Sin(turn);
            var at = (int)(tone.Start * Rate);
            foreach (float sample in samples)
            {
                // What rings on after the end is heard at the beginning.
                if (at >= left.Length) at -= left.Length;
                left[at] += sample * toLeft;
                right[at++] += sample * toRight;
            }
        }
        Raise(voice.Level - Loudness.Of(Rate, left, right), left, right);
    }

    private static void Raise(double decibels, params float[][] channels)
    {
        var by = (float)Math.Pow(10, decibels / 20);
        foreach (float[] channel in channels)
            for (int i = 0; i < channel.Length; i++) channel[i] *= by;
    }

    /// <summary>Turns high waves down a moment before they come, and never cuts them flat. The end goes over into the beginning.</summary>
    /// <param name="least">room for the gain at each moment</param>
    private static void Limit(float[] left, float[] right, float[] least)
    {
        int frames = left.Length, ahead = (int)(LookAhead * Rate);
        var window = new LinkedList<(int At, float Gain)>();
        for (int i = 0; i < frames + ahead; i++)
        {
            int at = i % frames;
            float gain = MathF.Min(1, Ceiling / MathF.Max(1e-9f, MathF.Max(MathF.Abs(left[at]), MathF.Abs(right[at]))));
            while (window.Last is { } last && last.Value.Gain >= gain) window.RemoveLast();
            window.AddLast((i, gain));
            while (window.First!.Value.At < i - ahead) window.RemoveFirst();
            least[(i + frames - ahead / 2) % frames] = window.First.Value.Gain;
        }
        // The mean over as long a stretch reaches the least gain in time.
        double sum = 0;
        for (int i = 0; i < ahead; i++) sum += least[i];
        for (int i = 0; i < frames; i++)
        {
            var gain = (float)(sum / ahead);
            int middle = (i + ahead / 2) % frames;
            left[middle] *= gain;
            right[middle] *= gain;
            sum += least[(i + ahead) % frames] - least[i];
        }
    }
}
