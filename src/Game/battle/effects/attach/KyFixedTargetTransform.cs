/*
 * Every frame the three switches decide which of the target's world values are copied to this
 * object. The Fix methods can also be called directly and then ignore the switches. Each of them
 * does nothing while the target is null.
 */
namespace Vandrix;

/// <summary>Copies another transform's place, scale or rotation in the world.</summary>
public sealed class KyFixedTargetTransform : Component
{
    public Transform? target;
    public bool isFixedPosition, isFixedScale, isFixedRotation;

    public Transform? Target { get => target; set => target = value; }
    public bool IsFixedPosition { get => isFixedPosition; set => isFixedPosition = value; }
    public bool IsFixedScale { get => isFixedScale; set => isFixedScale = value; }
    public bool IsFixedRotation { get => isFixedRotation; set => isFixedRotation = value; }

    public void FixTargetPosition()
    {
        if (target != null) Transform.Position = target.Position;
    }

    public void FixTargetScale()
    {
        // A world scale has to be reached through the local one: for a target scale of 2 below a
        // parent scaled by 4, the local scale becomes 0.5.
        if (target != null) KyFixedLossyScale.SetWorldScale(Transform, target.WorldScale);
    }

    public void FixTargetRotation()
    {
        if (target != null) Transform.Rotation = target.Rotation;
    }

    /// <summary>All three, whatever the switches say.</summary>
    public void FixTargetTransform()
    {
        FixTargetPosition();
        FixTargetScale();
        FixTargetRotation();
    }

    protected override void FrameStep()
    {
        if (isFixedPosition) FixTargetPosition();
        if (isFixedScale) FixTargetScale();
        if (isFixedRotation) FixTargetRotation();
    }
}
