namespace Vandrix;

/// <summary>The door to augmented reality: it holds the platform, and the marks for a found surface and a placed stage.</summary>
public sealed class ARManager : Component
{
    /// <summary>Of the plane's mark, for each unit that the camera is away: it keeps its size on the screen.</summary>
    private const float IndicatorScale = 0.005f;

    private static ARManager? instance;

    public Transform PlaneIndicatorTransform = null!, StageIndicatorTransform = null!;

    private bool isStageIndicatorVisible;

    /// <summary>Made when it is first asked for; it outlives scenes.</summary>
    public static ARManager Instance
    {
        get
        {
            if (instance != null) return instance;
            SceneObject made = Copy(Resources.Load<SceneObject>("AR/ARManager")!);
            made.KeepAcrossScenes();
            return instance = made.GetComponent<ARManager>()!;
        }
    }

    public static bool IsValid => instance != null;

    /// <summary>None before the start, after the shutdown, and on a device that cannot do it.</summary>
    public IARPlatform? CurrentPlatform { get; set; }

    public void Initialize()
    {
        if (KyMasterDataDeviceBlock.IsArDisabled) return;
        CurrentPlatform = ARCoreARPlatform.Create();
        CurrentPlatform.Initialize();
    }

    public void Shutdown()
    {
        CurrentPlatform?.Dispose();
        CurrentPlatform = null;
        HidePlaneIndicator();
        HideStageIndicator();
    }

    public void ShowPlaneIndicator() => PlaneIndicatorTransform.SceneObject.SetActive(true);
    public void HidePlaneIndicator() => PlaneIndicatorTransform.SceneObject.SetActive(false);
    public void ShowStageIndicator() => SetStageIndicator(true);
    public void HideStageIndicator() => SetStageIndicator(false);

    protected override void AfterFrameStep()
    {
        if (CurrentPlatform is null || !PlaneIndicatorTransform.SceneObject.ActiveInHierarchy) return;
        PlaneIndicatorTransform.LocalScale = new Vector3(CurrentPlatform.RelativeCameraPosition.Length() * IndicatorScale);
    }

    private void SetStageIndicator(bool isVisible)
    {
        if (isVisible == isStageIndicatorVisible) return;
        isStageIndicatorVisible = isVisible;
        WatchWidgets.ChangeObjectVisibility(StageIndicatorTransform.SceneObject, isVisible);
    }
}
