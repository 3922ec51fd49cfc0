namespace Vandrix;

/// <summary>A camera that moves when all else has: after its manager, and before what is placed by its picture.</summary>
[StepOrder(KyCameraManager.Order + 1)]
public abstract class KyLateUpdateCamera : KyCameraBase
{
    protected override void AfterFrameStep() => FollowTarget();
}
