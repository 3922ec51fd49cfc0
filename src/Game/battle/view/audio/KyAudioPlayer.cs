namespace Vandrix;

/// <summary>One of the audio manager's sources, and what it knows of the sound on it.</summary>
public sealed class KyAudioPlayer : Component
{
    [NotInTemplate] public AudioSource Source = null!;

    /// <summary>Where a fade-in ends and a fade-out begins.</summary>
    public float BaseVolume { get; set; }

    /// <summary>A fade-in is running.</summary>
    public bool IsFadePlaying { get; set; }
}
