namespace Engine;

/// <summary>
/// Mixes all voices into stereo of 48,000 frames a second. It knows no device: an output pulls from <see cref="Render"/>;
/// without one the main loop moves the clock, so that sounds end in time all the same.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 48000;

    private readonly Lock _lock = new();
    private readonly List<Voice> _playing = [];
    private double _skipped;

    /// <summary>Where all audio sources play.</summary>
    public static Mixer Main { get; } = new();

    public float Volume { get; set; } = 1;

    /// <summary>Frames since the program's start.</summary>
    public long Clock { get; private set; }

    /// <summary>A device pulls; the main loop leaves the clock alone.</summary>
    public bool HasOutput { get; set; }

    public int PlayingCount
    {
        get { lock (_lock) return _playing.Count; }
    }

    /// <summary>The next frames, left and right in turn. On any thread.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        lock (_lock)
        {
            for (int i = _playing.Count - 1; i >= 0; i--)
                if (!VoiceMixing.Mix(_playing[i], Clock, stereo)) End(i);
            Clock += stereo.Length / 2;
        }
        float volume = Volume;
        for (int i = 0; i < stereo.Length; i++) stereo[i] = Math.Clamp(stereo[i] * volume, -1f, 1f);
    }

    /// <summary>Lets time pass unheard.</summary>
    internal void Skip(double seconds)
    {
        _skipped += seconds * Rate;
        var frames = (int)Math.Clamp(_skipped, 0, int.MaxValue);
        _skipped -= frames;
        lock (_lock)
        {
            for (int i = _playing.Count - 1; i >= 0; i--)
                if (!VoiceMixing.Skip(_playing[i], Clock, frames)) End(i);
            Clock += frames;
        }
    }

    /// <summary>Starts voices that belong together by the same clock, each after its delay: what is to join, joins to the frame.</summary>
    internal void Start(List<(Voice Voice, double Delay)> voices)
    {
        lock (_lock)
            foreach ((Voice voice, double delay) in voices)
            {
                if (!voice.IsPlaying) continue;         // stopped before it began
                voice.StartAt = Clock + (long)Math.Round(delay * Rate);
                _playing.Add(voice);
            }
    }

    /// <summary>Silent from the next frame on.</summary>
    internal void Stop(Voice voice)
    {
        voice.IsPlaying = false;
        lock (_lock) _playing.Remove(voice);
    }

    private void End(int index)
    {
        _playing[index].IsPlaying = false;
        _playing.RemoveAt(index);
    }
}
