using Zt.Orv.Local;

namespace Vandrix;

/// <summary>Whether a device has the service.</summary>
public enum ArAvailability { Installed, NotInstalled, NotCapable, Unknown }

/// <summary>What a session is doing.</summary>
public enum ArSessionState { Initializing, Tracking, LostTracking, CameraNotPermitted, FatalError }

/// <summary>
/// Stands in for a phone's AR service. Its camera shows a drawn place, where the watcher walks round a table; the table is the one
/// surface that it finds. The platform's trouble file makes it fail.
/// </summary>
public sealed class SimulatedArSession : Component
{
    /// <summary>Real seconds: until the session runs, until it has found the table, and between two looks at the trouble file.</summary>
    private const float StartTime = 0.3f, FindTime = 1.5f, TroubleInterval = 1;

    /// <summary>Degrees and metres a second, and degrees for a pixel of the mouse.</summary>
    private const float RoundSpeed = 50, StepSpeed = 0.45f, LookSpeed = 0.12f;
    private const float Nearest = 0.3f, Farthest = 1.6f, WidestLook = 60;

    [TemplateField(Required = true)] public Camera DeviceCamera = null!;

    /// <summary>The middle of the table's top, and that top's sides in metres.</summary>
    [TemplateField(Required = true)] public Transform m_table = null!;
    public Vector2 m_tableSize = Vector2.One;

    /// <summary>The device: degrees round the table and above it, and metres from its middle.</summary>
    public float m_round, m_elevation = 42, m_distance = 1;

    /// <summary>Degrees by which it looks past the table's middle, sideways and up.</summary>
    private Vector2 m_look;
    private float m_age, m_troubleReadAt = float.NegativeInfinity;
    private ArTrouble m_trouble;

    /// <summary>Off while the keys have other work.</summary>
    public bool TakesKeys { get; set; } = true;

    public ArSessionState State => m_trouble switch
    {
        _ when m_age < StartTime => ArSessionState.Initializing,
        ArTrouble.Camera => ArSessionState.CameraNotPermitted,
        ArTrouble.Fatal => ArSessionState.FatalError,
        ArTrouble.Lost => ArSessionState.LostTracking,
        _ => ArSessionState.Tracking,
    };

    public static ArAvailability CheckAvailability() => Trouble.Read().Ar switch
    {
        ArTrouble.Unsupported => ArAvailability.NotCapable,
        ArTrouble.Unknown => ArAvailability.Unknown,
        ArTrouble.Old or ArTrouble.Declined => ArAvailability.NotInstalled,
        _ => ArAvailability.Installed,
    };

    /// <returns>whether the player has let it happen</returns>
    public static bool Install() => Trouble.Read().Ar != ArTrouble.Declined;

    /// <summary>Forgets the surface.</summary>
    public void Restart() => m_age = 0;

    /// <returns>the place on the table under a point of the screen, facing away from the device; none while no surface is known</returns>
    public ArPose? HitTest(Vector2 screenPoint)
    {
        if (State != ArSessionState.Tracking || m_age < FindTime) return null;
        if (Meet(screenPoint, new ArPose(m_table.Position, m_table.Rotation)) is not { } hit) return null;
        Vector3 offset = Vector3.Abs(hit - m_table.Position);
        bool isOnTable = offset.X <= m_tableSize.X / 2 && offset.Z <= m_tableSize.Y / 2;
        return isOnTable ? new ArPose(hit, Maths.Euler(0, DeviceCamera.Transform.EulerAngles.Y, 0)) : null;
    }

    /// <returns>where the ray through a point of the screen meets a plane; none if it does not, before the camera</returns>
    public Vector3? Meet(Vector2 screenPoint, ArPose plane)
    {
        (Vector3 origin, Vector3 direction) = DeviceCamera.ScreenPointToRay(screenPoint);
        float distance = Vector3.Dot(plane.Position - origin, plane.Up) / Vector3.Dot(direction, plane.Up);
        return float.IsFinite(distance) && distance > 0 ? origin + direction * distance : null;
    }

    protected override void CreationStep() => PlaceDevice();

    protected override void FrameStep()
    {
        m_age += Time.UnscaledDelta;
        if (Time.UnscaledNow - m_troubleReadAt >= TroubleInterval)
        {
            m_troubleReadAt = Time.UnscaledNow;
            m_trouble = Trouble.Read().Ar;
        }
        if (TakesKeys) Walk(Time.UnscaledDelta);
        if (Bindings.IsHeld(Command.Look))
            m_look = Vector2.Clamp(m_look + Input.PointerDelta * LookSpeed, new Vector2(-WidestLook), new Vector2(WidestLook));
        PlaceDevice();
    }

    private void Walk(float dt)
    {
        m_round -= Bindings.Stick.X * RoundSpeed * dt;
        m_distance = Math.Clamp(m_distance - Bindings.Stick.Y * StepSpeed * dt, Nearest, Farthest);
        m_elevation = Math.Clamp(m_elevation + Bindings.Tilt * RoundSpeed * dt, 8, 80);
    }

    private void PlaceDevice()
    {
        Transform device = DeviceCamera.Transform;
        device.Position = m_table.Position - Vector3.Transform(Vector3.UnitZ * m_distance, Maths.Euler(m_elevation, m_round, 0));
        device.Rotation = Maths.Euler(Math.Min(m_elevation - m_look.Y, 89), m_round + m_look.X, 0);
    }
}
