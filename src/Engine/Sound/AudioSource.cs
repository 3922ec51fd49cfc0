namespace Engine;

/// <summary>Plays a sound, flat or at its object's place. The game's time scale does not change it.</summary>
public sealed class AudioSource : Component
{
    // A sound at its farthest is not cut off but fades over this part of the way.
    private const float FadingPart = 0.2f;

    private static readonly RunningList<AudioSource> s_running = new();
    private static readonly List<(Voice Voice, double Delay)> s_starting = [];
    private AudioClip? _clip;
    private Voice? _voice, _idleVoice;

    /// <summary>Another clip ends the sound.</summary>
    [TemplateField]
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (ReferenceEquals(_clip, value)) return;
            Stop();
            _clip = value;
        }
    }

    /// <summary>0 to 1.</summary>
    [TemplateField] public float Volume { get; set; } = 1;

    /// <summary>2 is twice as fast and an octave higher.</summary>
    [TemplateField] public float Pitch { get; set; } = 1;

    /// <summary>Counts from the next play on.</summary>
    [TemplateField] public bool Loop { get; set; }

    /// <summary>The next play begins so many seconds into the sound, and stays in time with what the game plays to it.</summary>
    public float? StartAt { get; set; }

    /// <summary>0 flat, 1 at the object's place.</summary>
    [TemplateField] public float SpatialBlend { get; set; }

    /// <summary>Nearer a sound does not get louder.</summary>
    [TemplateField] public float MinDistance { get; set; } = 1;

    /// <summary>Farther away it is silent.</summary>
    [TemplateField] public float MaxDistance { get; set; } = 300;
    [TemplateField] public MixerGroup? Output { get; set; }

    /// <summary>From the call of <see cref="Play"/> on, also while a delay runs; false after the end and while paused.</summary>
    public bool IsPlaying => _voice is { IsPlaying: true, IsPaused: false };

    /// <summary>Begins the sound anew, or goes on after a pause.</summary>
    public void Play()
    {
        if (_voice is { IsPlaying: true, IsPaused: true }) _voice.IsPaused = false;
        else PlayDelayed(0);
    }

    /// <summary>Sounds that are started in the same frame keep to each other's delays exactly.</summary>
    public void PlayDelayed(float seconds)
    {
        Stop();
        if (!IsRunning || _clip is not { IsDestroyed: false } clip || clip.Frames == 0) return;
        // PERF: steps and blows follow each other without end, so a source keeps its voice.
        _voice = _idleVoice ??= new Voice(clip, Loop);
        _voice.Begin(clip, Loop);
        if (StartAt is { } from)
        {
            float lag = Mixer.Main.HasOutput ? Time.Lag : 0;            // a device goes by the real clock
            _voice.Position = Math.Clamp(from + lag, 0, clip.Length) * clip.Rate;
        }
        s_starting.Add((_voice, Math.Max(0, seconds)));
    }

    /// <summary>Silent within a moment.</summary>
    public void Stop()
    {
        if (_voice is null) return;
        Mixer.Main.Stop(_voice);
        for (int i = s_starting.Count - 1; i >= 0; i--)
            if (s_starting[i].Voice == _voice) s_starting.RemoveAt(i);
        _voice = null;
    }

    public void Pause()
    {
        if (_voice is { IsPlaying: true }) _voice.IsPaused = true;
    }

    internal static void FramePass()
    {
        s_running.Run(static source => source.Place());
        Mixer.Main.Start(s_starting);
        s_starting.Clear();
        if (!Mixer.Main.HasOutput) Mixer.Main.Skip(Time.UnscaledDelta);
    }

    protected internal override void EnablingStep() => s_running.Add(this);

    protected internal override void DisablingStep()
    {
        s_running.Remove(this);
        Stop();
    }

    /// <summary>Gives the voice the loudness of its place.</summary>
    private void Place()
    {
        if (_voice is not { IsPlaying: true }) return;
        float space = Math.Clamp(SpatialBlend, 0, 1), near = 1, side = 0;
        if (space > 0)
        {
            if (AudioListener.Current is { } listener)
            {
                Vector3 way = Transform.Position - listener.Transform.Position;
                float distance = way.Length(), min = MathF.Max(MinDistance, 0.01f), max = MathF.Max(MaxDistance, min);
                near = min / MathF.Max(min, distance) * Math.Clamp((max - distance) / (max * FadingPart), 0, 1);
                // What is as near as the listener's own head has no side.
                side = Vector3.Dot(way.Normalized(), listener.Transform.Right) * 0.7f * MathF.Min(1, distance / min);
            }
            else near = 0;
        }
        float volume = MathF.Max(0, Volume) * (Output == null ? 1 : Output.Volume) * float.Lerp(1, near, space);
        (_voice.Left, _voice.Right) = (volume * MathF.Min(1, 1 - side * space), volume * MathF.Min(1, 1 + side * space));
        _voice.Pitch = Pitch;
    }
}
