namespace Vandrix;

/// <summary>Keeps its object's scale in the world, however its parents are scaled.</summary>
public sealed class KyFixedLossyScale : Component
{
    public Vector3 fixedScale = Vector3.One;

    public Vector3 FixedScale { get => fixedScale; set => fixedScale = value; }

    /// <summary>Nothing changes below a parent that is scaled to nothing.</summary>
    internal static void SetWorldScale(Transform transform, Vector3 scale)
    {
        Vector3 before = transform.LocalScale;
        transform.LocalScale = Vector3.One;
        Vector3 inherited = transform.WorldScale;
        transform.LocalScale = inherited.X == 0 || inherited.Y == 0 || inherited.Z == 0 ? before : scale / inherited;
    }

    protected override void AfterFrameStep() => SetWorldScale(Transform, fixedScale);
}
