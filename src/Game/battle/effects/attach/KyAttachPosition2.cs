namespace Vandrix;

/// <summary>The plain attachment: it follows downwards too and knows no floor.</summary>
public sealed class KyAttachPosition2 : AttachedPosition
{
    protected override bool EmitsByDistance =>
        ParticleSystemUtility.IsUseDistance(GetComponentInChildren<ParticleSystem>(includeInactive: true));
}
