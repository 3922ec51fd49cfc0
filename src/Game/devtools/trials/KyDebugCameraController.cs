namespace Vandrix;

/// <summary>
/// Leads a camera round a model: a mouse button turns and lifts it, the wheel brings it closer, the middle button pushes. R lets it turn by itself.
/// </summary>
public sealed class KyDebugCameraController : Component
{
    private const float TurnSpeed = 3, LiftSpeed = 0.25f, ZoomSpeed = 4, PushSpeed = 0.1f;

    /// <summary>The mouse's way in pixels that counts as one.</summary>
    private const float AxisStep = 20;

    public bool m_rotate_by_time;

    /// <summary>In degrees a second.</summary>
    public float m_rotate_speed = -10;
    public Camera? m_camera;
    public Transform? m_look_target;

    /// <summary>The share of its way to the target that the look goes in a frame.</summary>
    public float m_follow_strength = 0.2f;
    public Vector3 m_target_offset, m_look_pos;

    protected override void CreationStep()
    {
        if (m_look_target != null) m_look_pos = m_look_target.Position;
    }

    protected override void FrameStep()
    {
        if (m_camera == null || m_look_target == null) return;
        if (Input.WasReleased(Key.R)) m_rotate_by_time = !m_rotate_by_time;
        Transform camera = m_camera.Transform;
        Vector2 mouse = Input.PointerDelta / AxisStep;
        Vector3 offset = camera.Position - m_look_target.Position;
        if (m_rotate_by_time) offset = Turned(offset, Time.Delta * m_rotate_speed);
        if (Input.IsHeld(Key.MouseLeft) || Input.IsHeld(Key.MouseRight))
        {
            offset = Turned(offset, mouse.X * TurnSpeed);
            offset.Y -= mouse.Y * LiftSpeed;
        }
        offset += offset.Normalized() * (Input.Wheel * ZoomSpeed);
        camera.Position = m_look_target.Position + offset;

        if (Input.IsHeld(Key.MouseMiddle)) Push(camera.TransformDirection(new Vector3(-mouse * PushSpeed, 0)));
        m_look_pos += (m_look_target.Position - m_look_pos) * m_follow_strength;
        camera.LookAt(m_look_pos + m_target_offset);
        if (Input.WasReleased(Key.F1)) Application.Machine.IsPointerShown = !Application.Machine.IsPointerShown;
    }

    private static Vector3 Turned(Vector3 offset, float degrees) => Vector3.Transform(offset, Maths.Euler(new Vector3(0, degrees, 0)));

    private void Push(Vector3 way)
    {
        Transform.Position += way;
        m_look_pos += way;
    }
}
