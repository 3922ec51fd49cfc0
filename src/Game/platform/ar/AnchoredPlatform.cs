/*
 * Finds a surface, anchors the world on it and works out in each frame where the device's camera
 * stands in that world. A subclass creates the session and says through UpdateLifecycle whether it
 * runs; AfterFrameStep then searches with SearchPlane or, while tracking, follows the anchor.
 * CreateAnchor only sets a flag, which SearchPlane acts on at its next hit. Callers may change
 * WorldScale and WorldRotation between frames, and UpdateAnchorOffset makes up for it while
 * tracking.
 */
namespace Vandrix;

/// <summary>What the platforms share once their session runs: the search for a surface, the anchor, and the camera seen from it.</summary>
[StepOrder(KyCameraManager.Order)]
public abstract class AnchoredPlatform : Component, IARPlatform
{
    /// <summary>The service's session, with the camera that follows the device and shows its picture.</summary>
    public SceneObject SessionTemplate = null!;

    /// <summary>
    /// Set whenever the status is Tracking, which AfterFrameStep relies on; the anchor itself stays
    /// put, and moves go into anchorPositionOffset.
    /// </summary>
    private ArPose? m_anchor;
    private Vector3 anchorPositionOffset, lastWorldScale;
    private Quaternion lastWorldRotation;
    private bool shouldCreateAnchor;

    public ARStatus Status { get; protected set; }
    public ARErrorType ErrorType { get; private set; }
    public Quaternion WorldRotation { get; set; } = Quaternion.Identity;
    public Vector3 WorldScale { get; set; } = Vector3.One;
    public Vector3 RelativeCameraPosition { get; private set; }
    public Quaternion RelativeCameraRotation { get; private set; } = Quaternion.Identity;
    public float CameraFieldOfView { get; private set; } = 60;
    public float InitialAnchorCameraDistance { get; private set; }

    /// <summary>None until the service has been found.</summary>
    public SimulatedArSession? Session { get; private set; }

    private static Vector2 ScreenCenter => new Vector2(Application.Screen.Width, Application.Screen.Height) / 2;

    public abstract void Initialize();

    public void CreateAnchor() => shouldCreateAnchor = true;

    public bool IsRaycastedPlaneExists() => m_anchor is { } anchor && Session!.Meet(ScreenCenter, anchor) is not null;

    public void MoveAnchor(Vector2 screenFrom, Vector2 screenTo)
    {
        // Both points are met on the anchor's plane, so the shift stays within it; if either ray
        // misses, nothing moves.
        if (m_anchor is { } anchor && Session!.Meet(screenFrom, anchor) is { } from && Session.Meet(screenTo, anchor) is { } to)
            anchorPositionOffset += to - from;
    }

    public void Restart()
    {
        m_anchor = null;
        shouldCreateAnchor = false;
        if (Session != null) Session.Restart();
        Status = ARStatus.SearchingSurface;
    }

    public void Dispose()
    {
        Status = ARStatus.None;
        if (!IsDestroyed) Destroy(SceneObject);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The template is found by the class's name, so a renamed class needs a renamed template.
    /// </summary>
    protected static T Create<T>() where T : AnchoredPlatform =>
        Copy(Resources.Load<SceneObject>("AR/" + typeof(T).Name)!).GetComponent<T>()!;

    /// <returns>whether the session runs in this frame</returns>
    protected abstract bool UpdateLifecycle();

    protected void CreateSession() => Session = Copy(SessionTemplate, Transform).GetComponent<SimulatedArSession>();

    protected void Fail(ARErrorType error)
    {
        Status = ARStatus.Error;
        ErrorType = error;
    }

    protected sealed override void AfterFrameStep()
    {
        // The status is tested first, so UpdateLifecycle is not run before Initialize, after a
        // failure or after Dispose.
        if (Status is ARStatus.None or ARStatus.Error || !UpdateLifecycle()) return;
        CameraFieldOfView = Session!.DeviceCamera.FieldOfView;
        if (Status == ARStatus.Tracking)
        {
            ArPose anchor = m_anchor!.Value;
            UpdateAnchorOffset(anchor);
            SeeFrom(anchor with { Position = anchor.Position + anchorPositionOffset });
        }
        else if (Status == ARStatus.WaitingAnchor)
        {
            if (!SearchPlane()) Status = ARStatus.SearchingSurface;
        }
        else if (SearchPlane()) Status = ARStatus.WaitingAnchor;
    }

    /// <returns>whether the upper side of a surface lies under the middle of the screen</returns>
    private bool SearchPlane()
    {
        if (Session!.HitTest(ScreenCenter) is not { } hit) return false;
        Vector3 toCamera = Session.DeviceCamera.Transform.Position - hit.Position;
        // A negative product means that the camera is below the surface and sees its underside.
        if (Vector3.Dot(toCamera, hit.Up) < 0) return false;
        InitialAnchorCameraDistance = toCamera.Length();
        SeeFrom(hit);
        if (!shouldCreateAnchor) return true;

        m_anchor = hit;
        anchorPositionOffset = Vector3.Zero;
        // Taken along with the anchor, so that only later changes of scale and rotation are made
        // up for.
        lastWorldScale = WorldScale;
        lastWorldRotation = WorldRotation;
        shouldCreateAnchor = false;
        Status = ARStatus.Tracking;
        return true;
    }

    private void SeeFrom(ArPose origin)
    {
        Transform device = Session!.DeviceCamera.Transform;
        Quaternion back = Quaternion.Inverse(origin.Rotation);
        // The device's way from the origin is turned into the origin's axes, scaled, and then
        // turned with the world. At a scale of 20, a camera half a metre from an unturned origin
        // stands 10 units away.
        RelativeCameraPosition = Vector3.Transform(Vector3.Transform(device.Position - origin.Position, back) * WorldScale, WorldRotation);
        RelativeCameraRotation = WorldRotation * back * device.Rotation;
    }

    /// <summary>What lies under the middle of the screen stays there while the world is scaled or turned.</summary>
    private void UpdateAnchorOffset(ArPose anchor)
    {
        if (WorldScale == lastWorldScale && WorldRotation == lastWorldRotation) return;
        ArPose origin = anchor with { Position = anchor.Position + anchorPositionOffset };
        if (Session!.Meet(ScreenCenter, origin) is { } focus)
        {
            float turned = (WorldRotation * Quaternion.Inverse(lastWorldRotation)).ToEuler().Y;
            Vector3 fromFocus = Vector3.Transform(origin.Position - focus, Maths.AngleAxis(-turned, anchor.Up));
            // If the scale goes from 10 to 20, an origin 0.4 from the focus moves to 0.2, and the
            // focus stays 4 units from it in the world. Only the scale's X and the turn about Y
            // count.
            anchorPositionOffset = focus + fromFocus * (lastWorldScale.X / WorldScale.X) - anchor.Position;
        }
        lastWorldScale = WorldScale;
        lastWorldRotation = WorldRotation;
    }
}
