namespace Vandrix;

/// <summary>Its object needs a copy of the picture while it is shown.</summary>
public sealed class RegisterDistortionObject : Component
{
    protected override void EnablingStep() => SetHalfCommandBufferManager.DistortionObjectCount++;
    protected override void DisablingStep() => SetHalfCommandBufferManager.DistortionObjectCount--;
}
