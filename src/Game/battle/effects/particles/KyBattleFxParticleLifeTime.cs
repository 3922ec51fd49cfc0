namespace Vandrix;

/// <summary>Stretches an effect to the time that its skill lasts.</summary>
public sealed class KyBattleFxParticleLifeTime : Component
{
    /// <summary>These emit as long as the skill lasts.</summary>
    public List<ParticleSystem> m_durationTimes = [];

    /// <summary>The particles of these live as long, less their delay.</summary>
    public List<LifeTimeParam> m_startlifeTimes = [];

    public void SetParticleLife(float lifeTime, float startLifeTime)
    {
        foreach (ParticleSystem particle in m_durationTimes)
        {
            bool wasPlaying = particle.IsPlaying;
            if (wasPlaying) particle.Stop();
            particle.Duration = lifeTime;
            if (wasPlaying) particle.Play();
        }
        foreach (LifeTimeParam entry in m_startlifeTimes)
            if (entry.particle != null) entry.particle.StartLifetime = startLifeTime - entry.delay;
    }

    [TemplateRecord]
    public sealed class LifeTimeParam
    {
        public ParticleSystem? particle;
        public float delay;
    }
}
