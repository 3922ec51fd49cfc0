namespace Vandrix;

/// <summary>An effect whose emission can be switched as a whole.</summary>
public interface IParticleSystemHandler
{
    void SetEmissionModuleEnabled(bool value);
}
