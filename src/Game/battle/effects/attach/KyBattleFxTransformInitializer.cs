namespace Vandrix;

/// <summary>Brings a pooled effect back into the same pose each time it is shown.</summary>
public sealed class KyBattleFxTransformInitializer : Component
{
    public Vector3 LocalPosition, LocalRotation;

    protected override void EnablingStep()
    {
        Transform.LocalPosition = LocalPosition;
        Transform.LocalEulerAngles = LocalRotation;
    }
}
