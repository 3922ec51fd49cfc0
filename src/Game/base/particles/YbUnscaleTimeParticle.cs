namespace Vandrix;

/// <summary>
/// An effect that runs at full speed while the game's time is slow. Its trails become as long as they would be without that.
/// </summary>
public sealed class YbUnscaleTimeParticle : Component
{
    public List<ParticleSystem> m_unscaleTimeParticles = [];
    public List<TrailRenderer> m_unscaleTimeTrail = [];

    /// <summary>What each trail has at full speed.</summary>
    public List<float> m_unscaleTimeTrailTime = [];
    public Animator? m_animator;

    /// <summary>Takes all that there is below.</summary>
    public void Reset()
    {
        ParticleSystem[] particles = GetComponentsInChildren<ParticleSystem>();
        TrailRenderer[] trails = GetComponentsInChildren<TrailRenderer>();
        if (particles.Length > 0) m_unscaleTimeParticles = [.. particles];
        if (trails.Length > 0) (m_unscaleTimeTrail, m_unscaleTimeTrailTime) = ([.. trails], [.. trails.Select(static trail => trail.Time)]);
        m_animator = GetComponentInChildren<Animator>();
    }

    protected override void CreationStep()
    {
        // An author who names nothing means everything.
        if (m_unscaleTimeParticles.Count == 0 && m_unscaleTimeTrail.Count == 0 && m_animator == null) Reset();
    }

    protected override void StartStep() =>
        m_unscaleTimeTrailTime = m_unscaleTimeTrail.ConvertAll(static trail => trail == null ? 0 : trail.Time);

    protected override void FrameStep()
    {
        float seconds = KyGameTimer.System.unscaledDeltaTime, scale = KyGameTimer.Game.timeScale;
        foreach (ParticleSystem particle in m_unscaleTimeParticles)
            if (particle != null) particle.Simulate(seconds);
        for (int i = 0; i < m_unscaleTimeTrail.Count; i++)
            if (m_unscaleTimeTrail[i] != null) m_unscaleTimeTrail[i].Time = scale * m_unscaleTimeTrailTime[i];
        if (m_animator != null) m_animator.Unscaled = true;
    }
}
