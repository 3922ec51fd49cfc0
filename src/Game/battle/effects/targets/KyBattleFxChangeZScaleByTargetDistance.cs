namespace Vandrix;

/// <summary>Stretches an effect so that it reaches its target.</summary>
public sealed class KyBattleFxChangeZScaleByTargetDistance : Component, ITargetDistanceHandler
{
    /// <summary>At this distance it has its own length.</summary>
    public float ReferenceDistance = 15;

    private float initialScale = 1;

    public void SetDistance(float distance) =>
        Transform.LocalScale = Transform.LocalScale with { Z = distance / ReferenceDistance * initialScale };

    protected override void CreationStep() => initialScale = Transform.LocalScale.Z;
}
