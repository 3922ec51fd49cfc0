namespace Vandrix;

/// <summary>A camera that the mouse leads round a point: right button turns, left or middle button moves, the wheel goes nearer.</summary>
public sealed class YbPivotCamera : Component
{
    private const float AxisPerPixel = 0.1f;

    public bool smoothFollow = true;

    // Speeds are the part of the rest of the way that a second closes.
    public float followSpeed = 10;
    public float distance = 10;
    public float minDistance = 4;
    public float maxDistance = 10;
    public float zoomSpeed = 10;
    public float zoomSensitivity = 1;
    public float moveSensitivity = 0.5f;
    public float rotationSensitivity = 3.5f;
    public float yMinLimit = -90;
    public float yMaxLimit = 90;

    /// <summary>From the followed point, in the camera's own directions.</summary>
    public Vector3 offset = new(0, 1.5f, 0.5f);

    [NotInTemplate] public Vector3 target;
    private Vector3 smoothPosition, position;
    private Quaternion rotation = Quaternion.Identity;
    private Camera? cam;

    /// <summary>Yaw and pitch in degrees.</summary>
    public float x { get; set; }
    public float y { get; set; }

    /// <summary>Where the zoom is heading.</summary>
    public float distanceTarget { get; set; }

    /// <summary>What the wheel asks for in this frame.</summary>
    public float zoomAdd => -zoomSensitivity * Math.Sign(Input.Wheel);

    private bool IsOn => cam != null && cam.Enabled;

    /// <summary>Brings an angle nearer by one turn at most, then holds it in the limits.</summary>
    public static float ClampAngle(float angle, float min, float max)
    {
        if (angle < -360) angle += 360;
        if (angle > 360) angle -= 360;
        return Math.Clamp(angle, min, max);
    }

    public void UpdateInput()
    {
        if (!IsOn) return;
        Vector2 mouse = Input.PointerDelta * AxisPerPixel;
        if (Input.IsHeld(Key.MouseLeft) || Input.IsHeld(Key.MouseMiddle))
            target += Transform.TransformDirection(new Vector3(-mouse * moveSensitivity, 0));
        if (Input.IsHeld(Key.MouseRight))
        {
            x += mouse.X * rotationSensitivity;
            y = ClampAngle(y - mouse.Y * rotationSensitivity, yMinLimit, yMaxLimit);
        }
        distanceTarget = Math.Clamp(distanceTarget + zoomAdd, minDistance, maxDistance);
    }

    public void UpdateTransform() => UpdateTransform(Time.Delta);

    public void UpdateTransform(float deltaTime)
    {
        if (!IsOn) return;
        distance += (distanceTarget - distance) * zoomSpeed * deltaTime;
        rotation = Maths.AngleAxis(x, Vector3.UnitY) * Maths.AngleAxis(y, Vector3.UnitX);
        smoothPosition = smoothFollow ? Maths.Lerp(smoothPosition, target, followSpeed * deltaTime) : target;
        position = smoothPosition + Vector3.Transform(offset + Vector3.UnitZ * distance, rotation);
        (Transform.Position, Transform.Rotation) = (position, rotation);
    }

    protected override void CreationStep() => cam = GetComponentInChildren<Camera>();

    /// <summary>Goes on from where the camera stands.</summary>
    protected override void EnablingStep()
    {
        smoothPosition = target;
        (position, rotation) = (Transform.Position, Transform.Rotation);
        Vector3 angles = Transform.EulerAngles;
        (x, y) = (angles.Y, MathEx.ClampAngleDelta(angles.X));
        Vector3 local = Vector3.Transform(position - smoothPosition, Quaternion.Conjugate(rotation));
        distance = distanceTarget = Vector3.Dot(-Vector3.UnitZ, offset - local);
    }

    protected override void AfterFrameStep()
    {
        UpdateInput();
        UpdateTransform();
    }
}
