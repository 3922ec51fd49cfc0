/*
 * Gathers the particle systems once at creation and switches those that still exist; systems added
 * below the object later are not reached.
 */
namespace Vandrix;

/// <summary>Switches the emission of all of an effect's particles.</summary>
public sealed class KyBattleFxParticleSystemController : Component, IParticleSystemHandler
{
    private ParticleSystem[] particleSystems = [];

    public void SetEmissionModuleEnabled(bool value)
    {
        foreach (ParticleSystem particle in particleSystems)
            if (particle != null) particle.Emission = value;
    }

    protected override void CreationStep() => particleSystems = GetComponentsInChildren<ParticleSystem>();
}
