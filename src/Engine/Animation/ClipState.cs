namespace Engine;

/// <summary>What happens at a clip's end.</summary>
public enum WrapMode
{
    /// <summary>As the clip says: again from the start, or <see cref="Once"/>.</summary>
    Default,

    /// <summary>The last pose stays, and the clip no longer counts as playing.</summary>
    Once,
    Loop,
    PingPong,

    /// <summary>Holds the last pose and goes on playing.</summary>
    ClampForever,
}

/// <summary>A clip in a <see cref="ClipPlayer"/>.</summary>
public sealed class ClipState
{
    internal ClipState(string name, AnimationClip clip) => (Name, Clip) = (name, clip);

    public string Name { get; }
    public AnimationClip Clip { get; }

    /// <summary>In seconds; it grows on past the length of a clip that goes on.</summary>
    public float Time { get; set; }

    /// <summary>In passes.</summary>
    public float NormalizedTime
    {
        get => Length > 0 ? Time / Length : 0;
        set => Time = value * Length;
    }

    public float Speed { get; set; } = 1;
    public float Length => Clip.Length;
    public WrapMode Wrap { get; set; }

    /// <summary>Clips of different layers play side by side; the higher one has the last word.</summary>
    public int Layer { get; set; }
    public bool IsPlaying { get; internal set; }

    /// <summary>From which it is faded in.</summary>
    internal Pose? Before { get; set; }
    internal float FadeSeconds { get; set; }
    internal float FadedSeconds { get; set; }

    /// <summary>Its start has not been shown yet.</summary>
    internal bool IsFresh { get; set; } = true;

    internal WrapMode HowItEnds => Wrap != WrapMode.Default ? Wrap : Clip.IsLooping ? WrapMode.Loop : WrapMode.Once;

    /// <summary>The moment of the clip that shows now.</summary>
    internal float Shown => HowItEnds switch
    {
        WrapMode.Loop => Length > 0 && Time != Length ? Maths.Repeat(Time, Length) : Time,
        WrapMode.PingPong => Length > 0 ? Maths.PingPong(Time, Length) : 0,
        _ => Math.Clamp(Time, 0, Length),
    };
}
