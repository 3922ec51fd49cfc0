using Engine;

namespace Playground;

/// <summary>Looks over the hero's shoulder, comes round behind it, and steps in front of walls.</summary>
public sealed class FollowCamera : Component
{
    public Transform Target = null!;
    public Steering Steering = null!;
    public float Distance = 7.5f;
    public float Height = 1.1f;
    public float Pitch = 24;

    private static readonly int s_walls = LayerMask.Of("Default", "StageCollider").Bits;
    private float _yaw, _distance, _distanceSpeed, _ySpeed;
    private Vector3 _focus;

    /// <summary>At once, with no way there.</summary>
    public void Behind()
    {
        _yaw = Target.EulerAngles.Y;
        _distance = Distance;
        _focus = Focus;
        Place();
    }

    protected override void StartStep() => Behind();

    protected override void AfterFrameStep()
    {
        if (Time.Delta <= 0) return;
        // It follows in the plane without delay, so that steering feels direct, and softly up and down stairs.
        Vector3 focus = Focus;
        if ((focus - _focus).Length() > 8) _focus = focus;
        float height = Maths.SmoothDamp(_focus.Y, focus.Y, ref _ySpeed, 0.14f, Time.Delta);
        _focus = focus with { Y = height };

        // A hero that runs to the side is followed by a slow turn; one that runs towards the camera is not.
        Vector2 direction = Steering.Direction;
        _yaw += (direction.X * (direction.Y > -0.5f ? 55 : 20) + Steering.Turn) * Time.Delta;

        Vector3 back = Vector3.Transform(-Vector3.UnitZ, Maths.Euler(Pitch, _yaw, 0));
        float free = Physics.SphereCast(_focus, 0.25f, back, out RayHit hit, Distance, s_walls, TriggerHits.Ignore) ? hit.Distance : Distance;
        _distance = free < _distance ? free : Maths.SmoothDamp(_distance, free, ref _distanceSpeed, 0.25f, Time.Delta);
        Place();
    }

    private Vector3 Focus => Target.Position + new Vector3(0, Height, 0);

    private void Place()
    {
        Quaternion look = Maths.Euler(Pitch, _yaw, 0);
        Transform.Position = _focus - Vector3.Transform(Vector3.UnitZ, look) * _distance;
        Transform.Rotation = look;
    }
}
