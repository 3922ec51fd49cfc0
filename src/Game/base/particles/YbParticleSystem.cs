namespace Vandrix;

/// <summary>Ends its object when the last particle is gone.</summary>
public sealed class YbParticleSystem : Component
{
    /// <summary>None: the one on the same object.</summary>
    public ParticleSystem? m_particle;
    public bool m_isAutoDeathOnEnded = true;

    protected override void CreationStep()
    {
        if (m_particle == null) m_particle = GetComponent<ParticleSystem>();
    }

    protected override void FrameStep()
    {
        if (m_isAutoDeathOnEnded && m_particle != null && !m_particle.IsAlive()) Destroy(SceneObject);
    }
}
