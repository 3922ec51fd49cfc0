namespace Vandrix;

/// <summary>One of the audio manager's sources: knows the sound on it, fades it and takes it along with its object.</summary>
public sealed class KyAudioPlayer : Component
{
    private Transform transformCache = null!;

    /// <summary>The name of the music that a music player holds.</summary>
    [NotInTemplate] public string? Key;
    [NotInTemplate] public AudioSource Source = null!;

    /// <summary>Music that starts on this player fades the other music out, in place of cutting it off.</summary>
    public bool IsFade;
    public double FadeInSeconds = 1;
    [NotInTemplate] public double FadeOutSeconds = 1;

    /// <summary>Seconds since the fade began.</summary>
    [NotInTemplate] public double FadeDeltaTime;

    public Transform TransformCache => transformCache;

    /// <summary>A fade-in is running.</summary>
    public bool IsFadePlaying { get; set; }

    /// <summary>A fade-out is running.</summary>
    public bool IsFadeStopping { get; set; }

    /// <summary>Where a fade-in ends and a fade-out begins.</summary>
    public float BaseVolume { get; set; }

    /// <summary>What the sound belongs to; the player follows it while <see cref="isTracking"/>.</summary>
    public Transform? TrackingObject { get; set; }
    public bool isTracking { get; set; }

    /// <summary>Who speaks a voice.</summary>
    public int EmitterId { get; set; }
    public int GroupId { get; set; }
    public int PriorityLevel { get; set; }

    /// <summary>Of the last sound effect that began here.</summary>
    public int SeId { get; set; }

    /// <summary>Starts music. It fades in from this call on, also while it waits out its delay.</summary>
    public void Play(float delay)
    {
        if (delay == 0) EndOtherMusic();
        BeginFadeIn(KyConfigParam.Sound.BGM.Volume);
        Source.PlayDelayed(delay);
    }

    public void PlaySe() => PlayAt(KyConfigParam.Sound.SE.Volume);

    public void PlaySeWithFade()
    {
        BeginFadeIn(KyConfigParam.Sound.SE.Volume);
        Source.Play();
    }

    /// <summary>Starts the sound without a fade.</summary>
    public void PlayAt(float volume)
    {
        Source.Volume = BaseVolume = volume;
        IsFadePlaying = IsFadeStopping = false;
        Source.Play();
    }

    public void StopFadeOut(double fadeSec)
    {
        FadeDeltaTime = 0;
        FadeOutSeconds = fadeSec;
        IsFadePlaying = false;
        IsFadeStopping = true;
    }

    public void Stop() => Source.Stop();
    public void Pause() => Source.Pause();

    protected override void CreationStep() => transformCache = Transform;

    protected override void EnablingStep()
    {
        if (KyAudioManager.IsValid) KyAudioManager.Instance.RegistPlayer(this);
    }

    protected override void FrameStep()
    {
        if (IsFadePlaying)
        {
            float done = AdvanceFade(FadeInSeconds);
            IsFadePlaying = done < 1;
            Source.Volume = BaseVolume * done;
        }
        if (IsFadeStopping)
        {
            float done = AdvanceFade(FadeOutSeconds);
            IsFadeStopping = done < 1;
            if (!IsFadeStopping) Source.Stop();
            Source.Volume = BaseVolume * (1 - done);
        }
    }

    protected override void AfterFrameStep()
    {
        if (TrackingObject == null) return;
        if (isTracking) transformCache.Position = TrackingObject.Position;
        if (!Source.IsPlaying) TrackingObject = null;
    }

    protected override void DisablingStep()
    {
        if (Source != null) Source.Stop();
        if (KyAudioManager.IsValid) KyAudioManager.Instance.UnregistPlayer(this);
    }

    private void BeginFadeIn(float volume)
    {
        BaseVolume = volume;
        FadeDeltaTime = 0;
        Source.Volume = 0;
        IsFadePlaying = true;
        IsFadeStopping = false;
    }

    /// <returns>how much of the fade is over, 0 to 1</returns>
    private float AdvanceFade(double seconds)
    {
        FadeDeltaTime = Math.Min(FadeDeltaTime + Time.Delta, seconds);
        return seconds > 0 ? (float)(FadeDeltaTime / seconds) : 1;
    }

    private void EndOtherMusic()
    {
        if (!KyAudioManager.IsValid) return;
        List<KyAudioPlayer> music = KyAudioManager.Instance.AudioBgmPlayers;
        if (!music.Contains(this)) return;
        foreach (KyAudioPlayer other in music)
        {
            if (other == this || !other.Source.IsPlaying) continue;
            if (IsFade) other.StopFadeOut(FadeInSeconds);
            else other.Stop();
        }
    }
}
