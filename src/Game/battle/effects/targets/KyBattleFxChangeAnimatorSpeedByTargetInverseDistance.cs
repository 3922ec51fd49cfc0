namespace Vandrix;

/// <summary>Plays an effect's animation the faster the nearer its target is.</summary>
public sealed class KyBattleFxChangeAnimatorSpeedByTargetInverseDistance : Component, ITargetDistanceHandler
{
    /// <summary>At this distance it has its own speed.</summary>
    public float ReferenceDistance = 10;

    private Animator[] animators = [];

    public void SetDistance(float distance)
    {
        if (distance <= 0) return;
        foreach (Animator animator in animators) animator.Speed = ReferenceDistance / distance;
    }

    protected override void CreationStep() => animators = GetComponentsInChildren<Animator>();
}
