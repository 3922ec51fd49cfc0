namespace Vandrix;

/// <summary>Names a transform for templates that carry one; it does nothing.</summary>
public sealed class KyBattleFxParticleSystemUpdateHotfix : Component
{
    public Transform? TargetTransform;
}
