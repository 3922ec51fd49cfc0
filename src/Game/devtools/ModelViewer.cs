/*
 * Runs the viewer and its camera. StartStep lists the characters, attaches the controls, keeps the
 * camera's first pose and hands TouchHandler the drag and zoom methods; FrameStep then turns the
 * table, reads the touches and updates the face. Drags change actorAngle and cameraAngle, zooms
 * change cameraDistance, and RefreshCamera works out the camera's place from those values.
 * TouchHandler's callbacks and Pictures.Scale are static and outlive the component, so
 * DestructionStep clears the callbacks and puts the scale back.
 */
namespace Vandrix;

/// <summary>Shows heroes' models on a turntable, with their clips, for those who make them.</summary>
public sealed partial class ModelViewer : Component
{
    private const float TableYaw = 180;
    private static readonly Vector3 s_target = new(0, 1.5f, 0);

    public Camera[] mainCameras = [];
    public Camera[] addCameras = [];

    /// <summary>Sides of the pictures in pixels.</summary>
    public int picSize = 3072;
    public int picSizeSingle = 8192;
    public string charaPicFileName = "";

    /// <summary>A file for each camera in place of one sheet.</summary>
    public bool isOutputSeparately;
    public int currentGameViewIndex;
    public string saveDirectoryPath = "";
    public Color bgColor = new(0.192f, 0.3f, 0.475f, 0);

    public Camera? mainCamera;
    /// <summary>
    /// StartStep stores the pose here, and locking the camera returns to it.
    /// </summary>
    [NotInTemplate] public Vector3 cameraInitPosition;
    [NotInTemplate] public Quaternion cameraInitRotation;

    /// <summary>Angles in degrees.</summary>
    public float cameraAngle;
    public float actorAngle = -180;
    public float cameraHeight = 1;
    public float cameraDistance = 3;

    /// <summary>Where the asset loader has the models: a folder for each character.</summary>
    public string characterRootPath = "Assets/Game/Models/Character/";
    public Transform? turnTable;
    public bool useTurnTable;

    /// <summary>In degrees a second.</summary>
    public float rotateSpeed = 50;

    public DropDown? characterDropdown;
    public DropDown? variationDropdown;
    public Button? createModelButton;
    public Toggle? forceWeightToggle;
    public Toggle? useTurnTableToggle;
    public Toggle? weaponVisibleToggle;
    public Toggle? cameraLockToggle;
    public Slider? cameraFovSlider;
    public TextLabel? cameraFovText;
    public DropDown? animationDropdown;
    public Button? animationPlayButton;
    public Button? animationStopButton;
    public Button? captureButton;
    public Button? captureSingleButton;

    /// <summary>
    /// Null until StartStep has saved the scale, so that DestructionStep does not put back a value
    /// that was never taken.
    /// </summary>
    private float? m_scaleBefore;

    /// <summary>
    /// Without the toggle the camera counts as free.
    /// </summary>
    private bool IsLocked => cameraLockToggle != null && cameraLockToggle.IsOn;

    /// <summary>Replaces the options.</summary>
    public static void SetComboOptions(DropDown list, IEnumerable<string> strings)
    {
        // The strings may be lazy and are read after this, so they must not be drawn from this
        // same list's options.
        list.Options.Clear();
        foreach (string text in strings) list.Options.Add((text, null));
        // The chosen index is kept where it still fits: 5 becomes 2 in a list of three, and 0 in
        // an empty one.
        list.Value = Math.Min(list.Value, Math.Max(0, list.Options.Count - 1));
        list.RefreshShownValue();
    }

    public void OnChangeUseTurnTable(bool on)
    {
        useTurnTable = on;
        if (!on) Turn(TableYaw);
    }

    public void OnChangeCameraLock(bool on)
    {
        // Unlocking moves nothing; only locking restores the pose.
        if (!on) return;
        if (mainCamera != null) (mainCamera.Transform.Position, mainCamera.Transform.Rotation) = (cameraInitPosition, cameraInitRotation);
        Turn(TableYaw);
        // Keeps the angle in step with the table, so the first drag after unlocking goes on from
        // here without a jump.
        actorAngle = TableYaw;
    }

    /// <param name="value">0 to 4; between them nothing changes</param>
    public void OnChangeCameraFov(float value)
    {
        (float fieldOfView, float z, string label) = value switch
        {
            0 => (24, -6, "24"),
            1 => (30, -4.5f, "30"),
            2 => (45, -3, "45"),
            3 => (60, -2.2f, "60"),
            4 => (90, -1.4f, "90"),
            _ => (0f, 0f, ""),
        };
        // A field of view of 0 marks a slider value between the steps, such as 2.5.
        if (fieldOfView == 0 || mainCamera == null) return;
        mainCamera.FieldOfView = fieldOfView;
        // The wider the field, the nearer the camera, so the model keeps roughly its size. With a
        // vertical angle, the height seen at z = 0 is 2 * 3 * tan 22.5° = 2.49 for 45 degrees and
        // 2 * 1.4 * tan 45° = 2.8 for 90.
        mainCamera.Transform.Position = new Vector3(0, 1, z);
        if (cameraFovText != null) cameraFovText.Text = label;
    }

    public void RefreshCamera()
    {
        if (mainCamera == null) return;
        // Points from the model to the camera. At angle 0 it is (0, 0, -1), so height 1 and
        // distance 3 put the camera at (0, 1, -3), the same place as step 2 of the field of view.
        Vector3 back = Vector3.Transform(-Vector3.UnitZ, Maths.Euler(cameraAngle, 0, 0));
        mainCamera.Transform.LocalPosition = new Vector3(0, cameraHeight, 0) + back * cameraDistance;
        mainCamera.Transform.LookAt(s_target);
    }

    /// <param name="dragX">in pixels</param>
    public void ControllCameraByDrag(float dragX, float dragY)
    {
        if (IsLocked) return;
        // 100 pixels to the right turn the table by -10 degrees; the same way up or down tilts the
        // camera by 5.
        actorAngle += dragX * -0.1f;
        Turn(actorAngle);
        // Going past 90 falls back to 89: from 88, a dragY of -60 adds 3, and the resulting 91
        // becomes 89.
        cameraAngle += dragY * -0.05f;
        // Straight above and below, the camera would turn over.
        if (cameraAngle < -90) cameraAngle = -89;
        else if (cameraAngle > 90) cameraAngle = 89;
        RefreshCamera();
    }

    public void ControllCameraByZoom(float zoom)
    {
        // CheckZoom also reports 0 while the wheel rests. Without this return, RefreshCamera would
        // soon overwrite the position set by the field-of-view slider.
        if (zoom == 0 || IsLocked) return;
        // The lower bound keeps the camera from passing through the axis it looks at; there is no
        // upper one.
        cameraDistance = MathF.Max(0.5f, cameraDistance + zoom);
        RefreshCamera();
    }

    protected override void StartStep()
    {
        ListCharacters();
        Attach();
        mainCamera = Camera.Main;
        // Has to come before OnChangeCameraFov below, which moves the camera, or the kept pose
        // would not be the scene's own.
        if (mainCamera != null) (cameraInitPosition, cameraInitRotation) = (mainCamera.Transform.Position, mainCamera.Transform.Rotation);
        TouchHandler.SetDragCallback(ControllCameraByDrag);
        TouchHandler.SetZoomCallback(ControllCameraByZoom);
        OnChangeCameraFov(2);
        (m_scaleBefore, Pictures.Scale) = (Pictures.Scale, 1);          // models are judged here: with every pixel of the window
    }

    protected override void FrameStep()
    {
        // Scaled by the frame's time, so the speed does not hang on the frame rate: 50 degrees a
        // second over 0.02 seconds is 1 degree.
        if (useTurnTable && turnTable != null) turnTable.Rotate(new Vector3(0, rotateSpeed * Time.Delta, 0));
        TouchHandler.Update();
        ShowFaceOfClip();
    }

    protected override void DestructionStep()
    {
        TouchHandler.ResetCallbacks();
        if (m_scaleBefore is { } scale) Pictures.Scale = scale;
    }

    private void Attach()
    {
        if (characterDropdown != null) characterDropdown.ValueChanged.Add(OnCharacterDropdownValueChanged);
        if (createModelButton != null) createModelButton.Click.Add(OnCreateModel);
        if (forceWeightToggle != null) forceWeightToggle.ValueChanged.Add(OnChangeForceWeight);
        if (useTurnTableToggle != null) useTurnTableToggle.ValueChanged.Add(OnChangeUseTurnTable);
        if (weaponVisibleToggle != null) weaponVisibleToggle.ValueChanged.Add(OnChangeWeaponVisible);
        if (cameraLockToggle != null) cameraLockToggle.ValueChanged.Add(OnChangeCameraLock);
        if (cameraFovSlider != null) cameraFovSlider.ValueChanged.Add(OnChangeCameraFov);
        if (animationPlayButton != null) animationPlayButton.Click.Add(OnPlayAnimation);
        if (animationStopButton != null) animationStopButton.Click.Add(OnStopAnimation);
        if (captureButton != null) captureButton.Click.Add(OnCapture);
        if (captureSingleButton != null) captureSingleButton.Click.Add(OnCaptureSingle);
    }

    private void Turn(float yaw)
    {
        // Sets the angle outright instead of adding to it, so callers pass the whole yaw.
        if (turnTable != null) turnTable.EulerAngles = new Vector3(0, yaw, 0);
    }

    /// <summary>
    /// A missing or empty list gives an empty text, and an index out of range is drawn to the
    /// nearest option.
    /// </summary>
    private static string TextOf(DropDown? list) =>
        list == null || list.Options.Count == 0 ? "" : list.Options[Math.Clamp(list.Value, 0, list.Options.Count - 1)].Label;
}
