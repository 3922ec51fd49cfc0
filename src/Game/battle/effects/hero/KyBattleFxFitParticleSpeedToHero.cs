/*
 * Keeps the simulation speed of the child particle systems at ReferenceSpeed times the hero's
 * local time scale, checked in every frame and whenever the hero is set; 2 and 0.5 give 1. Without
 * a hero the scale counts as 1.
 */
namespace Vandrix;

/// <summary>Lets an effect's particles go at the speed of their hero's time.</summary>
public sealed class KyBattleFxFitParticleSpeedToHero : Component
{
    public float ReferenceSpeed = 1;

    private ParticleSystem[]? particles;
    private KyBattleHero? m_acBattleHero;
    private float m_particleSpeed;

    public void SetBattleHero(KyBattleHero? a_acBattleHero)
    {
        m_acBattleHero = a_acBattleHero;
        UpdateParticlesSpeed();
    }

    protected override void StartStep() => particles = GetComponentsInChildren<ParticleSystem>();
    protected override void FrameStep() => UpdateParticlesSpeed();
    protected override void DisablingStep() => SetBattleHero(null);

    private void UpdateParticlesSpeed() => SetParticlesSpeed(ReferenceSpeed * (m_acBattleHero != null ? m_acBattleHero.localTimeScale : 1));

    private void SetParticlesSpeed(float timeScale)
    {
        // Leaving here keeps m_particleSpeed as it was, so a call before StartStep has gathered
        // the particles does not mark its speed as applied.
        if (timeScale == m_particleSpeed || particles is null) return;
        foreach (ParticleSystem particle in particles)
            if (particle != null) particle.SimulationSpeed = timeScale;
        m_particleSpeed = timeScale;
    }
}
