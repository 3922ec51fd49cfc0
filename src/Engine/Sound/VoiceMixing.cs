namespace Engine;

/// <summary>Adds one voice to a block of stereo, at its pitch and with sides that glide to their new loudness.</summary>
internal static class VoiceMixing
{
    /// <returns>false when the voice has ended</returns>
    public static bool Mix(Voice voice, long clock, Span<float> stereo)
    {
        int frames = stereo.Length / 2, first = (int)Math.Clamp(voice.StartAt - clock, 0, frames);
        if (voice.IsPaused) return true;
        if (first == frames) return true;
        // Changes glide over a block, else they would click; the first block starts as loud as it is meant to be.
        if (voice.LeftBefore < 0) (voice.LeftBefore, voice.RightBefore) = (voice.Left, voice.Right);
        float left = voice.LeftBefore, right = voice.RightBefore;
        float leftStep = (voice.Left - left) / frames, rightStep = (voice.Right - right) / frames;
        (voice.LeftBefore, voice.RightBefore) = (left + leftStep * frames, right + rightStep * frames);
        double step = StepOf(voice);
        int count = FramesLeft(voice, step, frames - first);
        bool goesOn = count == frames - first;
        Span<float> to = stereo.Slice(first * 2, count * 2);
        if (voice.Stream is { } stream)
        {
            long start = (long)voice.Position;
            ReadOnlySpan<float> window = stream.Window(start, (int)(voice.Position + step * count - start) + 2);
            Add(window, voice.Clip.Channels, voice.Position - start, step, to, left, right, leftStep, rightStep);
            voice.Position += step * count;
            return goesOn;
        }
        while (to.Length > 0)
        {
            // Up to the last frame of the clip; between it and the first one of the next pass a frame is made by hand.
            float[] samples = voice.Clip.Samples;
            int channels = voice.Clip.Channels;
            long length = voice.Clip.Frames;
            int inside = (int)Math.Clamp(Math.Ceiling((length - 1 - voice.Position) / Math.Max(step, 1e-9)), 0, to.Length / 2);
            Add(samples, channels, voice.Position, step, to[..(inside * 2)], left, right, leftStep, rightStep);
            voice.Position += step * inside;
            (left, right) = (left + leftStep * inside, right + rightStep * inside);
            to = to[(inside * 2)..];
            if (to.Length == 0) break;
            var part = (float)(voice.Position - (length - 1));
            int last = (int)(length - 1) * channels, second = channels > 1 ? 1 : 0;
            int next = voice.Loops ? 0 : last;
            to[0] += float.Lerp(samples[last], samples[next], part) * left;
            to[1] += float.Lerp(samples[last + second], samples[next + second], part) * right;
            voice.Position += step;
            (left, right) = (left + leftStep, right + rightStep);
            to = to[2..];
            if (voice.Position >= length) voice.Position %= length;
        }
        return goesOn;
    }

    /// <summary>The same without a sound.</summary>
    public static bool Skip(Voice voice, long clock, int frames)
    {
        if (voice.IsPaused) return true;
        int first = (int)Math.Clamp(voice.StartAt - clock, 0, frames);
        double step = StepOf(voice);
        int count = FramesLeft(voice, step, frames - first);
        voice.Position += step * count;
        if (voice.Loops && voice.Clip.File is null) voice.Position %= voice.Clip.Frames;
        return count == frames - first;
    }

    private static double StepOf(Voice voice) => Math.Max(0, voice.Pitch) * voice.Clip.Rate / Mixer.Rate;

    /// <summary>How many of the wanted frames come before the end.</summary>
    private static int FramesLeft(Voice voice, double step, int wanted) =>
        voice.Loops || step <= 0 ? wanted : (int)Math.Clamp(Math.Ceiling((voice.Clip.Frames - voice.Position) / step), 0, wanted);

    private static void Add(ReadOnlySpan<float> from, int channels, double at, double step, Span<float> to, float left, float right,
        float leftStep, float rightStep)
    {
        int second = channels > 1 ? 1 : 0;
        for (int i = 0; i + 1 < to.Length; i += 2)
        {
            int k = (int)at, a = k * channels, b = a + channels;
            var part = (float)(at - k);
            to[i] += (from[a] + (from[b] - from[a]) * part) * left;
            to[i + 1] += (from[a + second] + (from[b + second] - from[a + second]) * part) * right;
            left += leftStep;
            right += rightStep;
            at += step;
        }
    }
}
