namespace Vandrix;

/// <summary>Keeps an effect along the world's axes, however its parent turns.</summary>
public sealed class KyBattleFxKeepRotationIdentity : Component
{
    protected override void FrameStep() => Transform.Rotation = Quaternion.Identity;
}
