namespace Engine;

/// <summary>A sound while the mixer plays it. Volume, side and pitch may change at any time; the rest belongs to the mixer.</summary>
internal sealed class Voice(AudioClip clip, bool loops)
{
    private volatile bool _isPlaying = true;
    private SoundStream? _stream;

    public AudioClip Clip { get; private set; } = clip;
    public bool Loops { get; private set; } = loops;

    /// <summary>From the mixer's order on, also while a delay runs; false at the end.</summary>
    public bool IsPlaying { get => _isPlaying; set => _isPlaying = value; }

    /// <summary>How loud the left and the right side get it.</summary>
    public float Left { get; set; }
    public float Right { get; set; }
    public float Pitch { get; set; } = 1;
    public bool IsPaused { get; set; }

    /// <summary>By the mixer's clock.</summary>
    public long StartAt { get; set; }

    /// <summary>In frames of the clip; a sound that is read in pieces counts on over its loops.</summary>
    public double Position { get; set; }

    /// <summary>Made when it is first heard; null for a clip that lies in memory.</summary>
    public SoundStream? Stream => Clip.File is null ? null : _stream ??= new SoundStream(Clip);

    /// <summary>What the sides had at the end of the last block; below 0 before the first.</summary>
    public float LeftBefore { get; set; } = -1;
    public float RightBefore { get; set; }

    /// <summary>Makes a voice that the mixer does not hold ready for another sound.</summary>
    public void Begin(AudioClip next, bool isLooped)
    {
        Clip = next;
        Loops = isLooped;
        _stream = null;
        Position = 0;
        LeftBefore = -1;
        IsPaused = false;
        IsPlaying = true;
    }
}
