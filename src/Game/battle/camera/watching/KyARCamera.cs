namespace Vandrix;

/// <summary>Shows the battle on a table: it stands where the device does, and draws over the device's own picture.</summary>
public sealed class KyARCamera : KyLateUpdateCamera
{
    public float WORLD_SCALE_DEFAULT = 200;

    private Camera[] cameras = [];
    private ClearMode[] clearFlags = [];
    private bool lastFogEnabled, m_wasCameraEnabled;

    /// <summary>What the camera sees with the layer of the table, and what it saw before.</summary>
    private int originalCameraMask, m_formerMask;

    /// <summary>How far away, in the stage's units, the surface was when it was found.</summary>
    public float WorldScale { get; set; }
    public float WorldRotationY { get; set; }

    public void Activate()
    {
        if (Enabled) return;
        Enabled = true;
        cameras = GetComponentsInChildren<Camera>(includeInactive: true);
        clearFlags = Array.ConvertAll(cameras, static camera => camera.Clear);
        foreach (Camera camera in cameras) camera.Clear = ClearMode.Depth;
        m_wasCameraEnabled = m_Camera.Enabled;
        m_formerMask = m_Camera.CullingMask;
        m_Camera.CullingMask = originalCameraMask = m_formerMask | LayerFlag.AR;
        lastFogEnabled = SceneLook.Fog;
        SceneLook.Fog = false;
        WorldScale = WORLD_SCALE_DEFAULT;
    }

    public void Inactivate()
    {
        if (!Enabled) return;
        if (ARManager.IsValid) ARManager.Instance.Shutdown();
        for (int i = 0; i < cameras.Length; i++) cameras[i].Clear = clearFlags[i];
        m_Camera.Enabled = m_wasCameraEnabled;
        m_Camera.CullingMask = m_formerMask;
        SceneLook.Fog = lastFogEnabled;
        KyBattleController.ChangeStageVisibleFromArSetting(true);
        Enabled = false;
    }

    /// <summary>True hides the stage and its heroes.</summary>
    public void SetCameraMaskAROnly(bool value) => m_Camera.CullingMask = value ? LayerFlag.AR : originalCameraMask;
    public void SetCameraEnabled(bool value) => m_Camera.Enabled = value;
    public void SetCameraClearFlag(ClearMode clear) => m_Camera.Clear = clear;

    protected override void FollowTarget()
    {
        if (!ARManager.IsValid || ARManager.Instance.CurrentPlatform is not { } platform) return;
        if (platform.InitialAnchorCameraDistance > 0) platform.WorldScale = new Vector3(WorldScale / platform.InitialAnchorCameraDistance);
        platform.WorldRotation = Maths.Euler(0, WorldRotationY, 0);
        m_Camera.FieldOfView = platform.CameraFieldOfView;
        m_Pivot.Position = platform.RelativeCameraPosition;
        m_Pivot.Rotation = platform.RelativeCameraRotation;

        // The camera must not sway on its pivot, or the stage would swim on the table.
        m_camTrans.Position = m_Pivot.Position;
        m_camTrans.Rotation = m_Pivot.Rotation;
    }
}
