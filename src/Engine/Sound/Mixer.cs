namespace Engine;

/// <summary>
/// Mixes all voices into stereo of 48,000 frames a second. It knows no device: an output pulls from <see cref="Render"/>;
/// without one the main loop moves the clock, so that sounds end in time all the same.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 48000;

    /// <summary>Of an overload so much is left after a frame: a tenth goes in 20 milliseconds.</summary>
    private const float Recovery = 0.9999f;

    /// <summary>Five milliseconds.</summary>
    private const int EndingFrames = 240;

    private readonly Lock _lock = new();
    private readonly List<Voice> _playing = [];

    /// <summary>What was stopped dies away over these next frames: a wave that is cut off would click.</summary>
    private readonly float[] _ending = new float[EndingFrames * 2];
    private double _skipped;
    private float _overload = 1;

    /// <summary>Where all audio sources play.</summary>
    public static Mixer Main { get; } = new();

    public float Volume { get; set; } = 1;

    /// <summary>Frames since the program's start.</summary>
    public long Clock { get; private set; }

    /// <summary>A device pulls; the main loop leaves the clock alone.</summary>
    public bool HasOutput
    {
        get;
        set
        {
            field = value;
            lock (_lock) Array.Clear(_ending);
        }
    }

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
            AddEnding(stereo);
            Clock += stereo.Length / 2;
        }
        Limit(stereo);
    }

    /// <summary>What would be too loud turns everything down at once, and the loudness comes back softly: no wave is cut flat.</summary>
    private void Limit(Span<float> stereo)
    {
        float volume = Volume;
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            float loudest = MathF.Max(MathF.Abs(stereo[i]), MathF.Abs(stereo[i + 1])) * volume;
            _overload = MathF.Max(MathF.Max(1, loudest), _overload * Recovery);
            stereo[i] = stereo[i] * volume / _overload;
            stereo[i + 1] = stereo[i + 1] * volume / _overload;
        }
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

    /// <summary>Silent within a moment.</summary>
    internal void Stop(Voice voice)
    {
        voice.IsPlaying = false;
        lock (_lock)
        {
            if (!_playing.Remove(voice) || voice.LeftBefore < 0) return;
            (voice.Left, voice.Right) = (0, 0);
            VoiceMixing.Mix(voice, Clock, _ending);
        }
    }

    private void AddEnding(Span<float> stereo)
    {
        int count = Math.Min(stereo.Length, _ending.Length);
        for (int i = 0; i < count; i++) stereo[i] += _ending[i];
        _ending.AsSpan(count).CopyTo(_ending);
        _ending.AsSpan(_ending.Length - count).Clear();
    }

    private void End(int index)
    {
        _playing[index].IsPlaying = false;
        _playing.RemoveAt(index);
    }
}
