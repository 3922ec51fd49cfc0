namespace Vandrix;

/// <summary>
/// Swings the picture up around the hero while higher ground behind it is in the way. It lies between a rig and its camera.
/// </summary>
[StepOrder(KyCameraManager.Order + 2)]
public sealed class CameraClearance : Component
{
    /// <summary>From this height up the hero has to be seen.</summary>
    public float SeenFrom = 0.25f;
    public float StepDegrees = 3, MostDegrees = 54;
    public float RiseRate = 9, SinkRate = 2.5f;

    private readonly RayHit[] _hits = new RayHit[8];
    private KyPlayerCamera _camera = null!;
    private float _degrees;

    protected override void CreationStep() => _camera = GetComponentInParent<KyPlayerCamera>()!;

    protected override void AfterFrameStep()
    {
        Transform rig = Transform.Parent!;
        if (_camera.Target == null || !_camera.Enabled || _camera.IsMayaCameraAnimation())
        {
            _degrees = 0;
            Transform.LocalPosition = Vector3.Zero;
            Transform.LocalRotation = Quaternion.Identity;
            return;
        }
        Vector3 hero = _camera.Target.Position + Vector3.UnitY * SeenFrom, arm = rig.Position - hero;
        float wanted = LeastFreeAngle(hero, arm, rig.Right);
        float rate = wanted > _degrees ? RiseRate : SinkRate;
        _degrees = KyGameUtility.CalcInterpolation(_degrees, wanted, rate, KyGameTimer.System.unscaledDeltaTime);
        Quaternion swing = Swing(rig.Right, _degrees);
        Transform.Position = hero + Vector3.Transform(arm, swing);
        Transform.Rotation = swing * rig.Rotation;
    }

    private static Quaternion Swing(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));

    private float LeastFreeAngle(Vector3 hero, Vector3 arm, Vector3 axis)
    {
        for (float degrees = 0; degrees < MostDegrees; degrees += StepDegrees)
            if (!MeetsGround(hero, Vector3.Transform(arm, Swing(axis, degrees)))) return degrees;
        return MostDegrees;
    }

    /// <summary>Posts and crates do not count: they are past before a swing would help, and fade near the camera.</summary>
    private bool MeetsGround(Vector3 hero, Vector3 arm)
    {
        int count = Physics.RayCastAll(hero, arm.Normalized(), _hits, arm.Length(), LayerFlag.Default, TriggerHits.Ignore);
        foreach (RayHit hit in _hits.AsSpan(0, count))
            if (hit.Collider is MeshCollider) return true;
        return false;
    }
}
