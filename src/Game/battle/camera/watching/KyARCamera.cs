namespace Vandrix;

/// <summary>Shows the battle on a table, through the device's own camera.</summary>
public sealed class KyARCamera : KyLateUpdateCamera
{
    public void Activate() => throw new NotSupportedException();
    public void Inactivate() => throw new NotSupportedException();
    protected override void FollowTarget() => throw new NotSupportedException();
}
