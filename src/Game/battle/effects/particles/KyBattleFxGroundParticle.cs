/*
 * Each frame the hero's m_IsGrounded decides whether the particle systems gathered at the start
 * are resumed or paused. Without a hero they run as if on the ground.
 */
namespace Vandrix;

/// <summary>Holds an effect's particles still while its hero is in the air.</summary>
public sealed class KyBattleFxGroundParticle : Component
{
    private KyBattleHero? m_ownerHero;
    private ParticleSystem[] m_particles = [];

    public void SetOwnerHero(KyBattleHero? ownerHero) => m_ownerHero = ownerHero;

    public void particleStart()
    {
        // Only paused systems are played, so one that has ended by itself is not started again
        // each frame.
        foreach (ParticleSystem particle in m_particles)
            if (particle.IsPaused) particle.Play();
    }

    public void particleStop()
    {
        foreach (ParticleSystem particle in m_particles)
            if (!particle.IsPaused) particle.Pause();
    }

    protected override void StartStep()
    {
        // An owner set before this step is kept; the search is only for effects without one.
        if (m_ownerHero == null) m_ownerHero = GetComponentInChildren<KyBattleHero>();
        m_particles = GetComponentsInChildren<ParticleSystem>();
    }

    protected override void FrameStep()
    {
        if (m_ownerHero == null || m_ownerHero.m_IsGrounded) particleStart();
        else particleStop();
    }
}
