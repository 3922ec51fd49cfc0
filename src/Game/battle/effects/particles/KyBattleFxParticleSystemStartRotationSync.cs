namespace Vandrix;

/// <summary>Lets new particles start turned as their emitter is.</summary>
public sealed class KyBattleFxParticleSystemStartRotationSync : Component
{
    /// <summary>Only the listed systems count, not all below.</summary>
    public bool DisableAutomaticGetParticleSystems;
    public ParticleSystem[] ParticleSystems = [];

    protected override void CreationStep()
    {
        if (!DisableAutomaticGetParticleSystems) ParticleSystems = GetComponentsInChildren<ParticleSystem>();
    }

    protected override void AfterFrameStep()
    {
        foreach (ParticleSystem particle in ParticleSystems) particle.StartRotation3D = particle.Transform.EulerAngles;
    }
}
