/*
 * Switches what is seen of a stage: its introductory camera, particles, live areas, roofs and
 * light. PlayCamera and StopCamera belong together, and the objects in m_DisableObjectInGame are
 * shown between the two. OnQualityLevelChanged works on some of the same objects and leaves their
 * showing to PlayCamera. Calls about the light go on to m_stageLightSetting, and listeners added
 * by AddStageSequenceEvent hear of each stage of the battle through Notify.
 */
namespace Vandrix;

// Its own camera, its light, and what shows when.
public partial class KyStage
{
    /// <summary>The rig of the camera that shows the stage before a battle: a clip for blue, one for red.</summary>
    public ClipPlayer? m_StageCameraController;

    /// <summary>Shown only while that camera plays.</summary>
    public List<SceneObject> m_DisableObjectInGame = [];

    /// <summary>Only at a high quality.</summary>
    public Light? m_stageLight;
    public List<Transform> m_StageParticles = [];

    /// <summary>The places of the live camera: all, and those for each team.</summary>
    public SceneObject? m_LiveSettingRoot, m_LiveSettingBlue, m_LiveSettingRed;
    public SceneObject? m_ARStartEffectObject, m_ARSilhouetteEffectObject;
    public SceneObject?[] m_roofObjects = [];

    private readonly List<IStageSequenceEvent> m_sequenceEventListener = [];
    private KyStageLightSetting? m_stageLightSetting;

    /// <summary>
    /// Asked anew at each use, so a changed quality counts from the next call on.
    /// </summary>
    private static bool HasParticles => KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_MAP_PARTICLE);
    private bool HasLight => m_stageLightSetting != null;

    public bool IsValidCamera() => m_StageCameraController != null;

    public void PlayCamera(int aGroupId)
    {
        if (m_StageCameraController == null) return;
        ClipPlayer rig = m_StageCameraController;
        rig.SceneObject.SetActive(true);
        // An object that is also listed among the particles stays hidden at a low quality, even
        // while the camera plays.
        foreach (SceneObject shown in m_DisableObjectInGame) shown.SetActive(HasParticles || !m_StageParticles.Contains(shown.Transform));
        rig.Stop();
        // Groups count from 1 and clips from 0, so group 2 plays States[1]. With two clips, group
        // 0 or 3 passes null instead of a name.
        rig.Play(aGroupId >= 1 && aGroupId <= rig.States.Count ? rig.States[aGroupId - 1].Name : null);
        rig.Sample();
    }

    public void StopCamera()
    {
        // Without a rig the listed objects are left as they are, just as PlayCamera leaves them.
        if (m_StageCameraController == null) return;
        foreach (SceneObject shown in m_DisableObjectInGame) shown.SetActive(false);
        m_StageCameraController.Stop();
        m_StageCameraController.SceneObject.SetActive(false);
    }

    public void SetEnableLiveArea(bool aIsEnable) => YbUtility.SetIsSceneObjectActive(m_LiveSettingRoot, aIsEnable);
    public void EnableLiveArea() => SetEnableLiveArea(true);
    public void DisableLiveArea() => SetEnableLiveArea(false);
    public void EnableLiveAreaBlue() => ChooseLiveAreas(isBlue: true);
    public void EnableLiveAreaRed() => ChooseLiveAreas(isBlue: false);

    public void ChangeStageVisible(bool aIsVisible) => YbUtility.SetIsSceneObjectActive(m_StageRoot, aIsVisible);
    public void ChangeStageObjectVisible(bool aIsVisible) => YbUtility.SetIsSceneObjectActive(m_StageObjectRootForStageMaker, aIsVisible);
    /// <summary>
    /// The flag is turned round: true switches the roofs off.
    /// </summary>
    public void HideRoofObject(bool aIsHide) => YbUtility.SetIsSceneObjectActiveArray(m_roofObjects, !aIsHide);

    public void AddStageSequenceEvent(IStageSequenceEvent[]? aListeners)
    {
        // Null counts as an empty array. A listener already in the list is skipped, or it would
        // hear the same news twice.
        foreach (IStageSequenceEvent listener in aListeners ?? [])
            if (!m_sequenceEventListener.Contains(listener)) m_sequenceEventListener.Add(listener);
    }

    public void NotifySequenceStageCamera() => Notify(static listener => listener.OnStageCamera());
    public void NotifySequenceGame() => Notify(static listener => listener.OnGame());

    public void NotifySequenceResult(int aWinGroupId, int aWinHeroId, int aWinUserId) =>
        Notify(listener => listener.OnResult(aWinGroupId, aWinHeroId, aWinUserId));

    public virtual void OnQualityLevelChanged(int aLevel)
    {
        if (m_stageLight != null)
            m_stageLight.SceneObject.SetActive(KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_POINT_LIGHT));
        // A particle object that belongs to the camera's list can be switched off here but not on,
        // or it would appear in the middle of a game; PlayCamera shows it when its time comes.
        // Other particles simply follow the quality.
        foreach (Transform particles in m_StageParticles)
            if (!HasParticles || !m_DisableObjectInGame.Contains(particles.SceneObject)) particles.SceneObject.SetActive(HasParticles);
    }

    /// <summary>
    /// A stage without a light setting answers null, and the light methods below then do nothing,
    /// so callers need not check.
    /// </summary>
    public Light? GetDireactionalLight() => HasLight ? m_stageLightSetting!.GetDirectionalLight() : null;

    public void AdatpFogDensity()
    {
        if (HasLight) m_stageLightSetting!.AdatpFogDensity();
    }

    public void AdatpFogDensityStart()
    {
        if (HasLight) m_stageLightSetting!.AdatpFogDensityStart();
    }

    public void AdaptDirectionalLightRotationDefault()
    {
        if (HasLight) m_stageLightSetting!.AdaptDirectionalLightRotationDefault();
    }

    public void AdaptDirectionalLightRotationWinBlue(Quaternion? winLightRotation, float intensityPowerRate)
    {
        if (HasLight) m_stageLightSetting!.AdaptDirectionalLightRotationWinBlue(winLightRotation, intensityPowerRate);
    }

    public void AdaptDirectionalLightRotationWinRed(Quaternion? winLightRotation, float intensityPowerRate)
    {
        if (HasLight) m_stageLightSetting!.AdaptDirectionalLightRotationWinRed(winLightRotation, intensityPowerRate);
    }

    public void AdaptDirectionalLightIntensityHeroSpecial(float lightPower)
    {
        if (HasLight) m_stageLightSetting!.AdaptDirectionalLightIntensityHeroSpecial(lightPower);
    }

    public void RevertDirectionalLightDefault()
    {
        if (HasLight) m_stageLightSetting!.RevertToDefault();
    }

    /// <summary>A camera that was left in the scene for looking at it must not draw over the battle's.</summary>
    private void HideLooseCamera()
    {
        Camera? camera = GetComponentInChildren<Camera>();
        if (camera == null) return;
        Transform? parent = camera.Transform.Parent;
        // When the camera hangs on a rig, the rig is hidden and not the camera: PlayCamera
        // switches on only the rig's object, and a camera switched off by itself would stay off.
        bool isOnRig = parent != null && parent.GetComponent<ClipPlayer>() != null;
        (isOnRig ? parent!.SceneObject : camera.SceneObject).SetActive(false);
    }

    /// <summary>
    /// Exactly one team's places are switched on. The common root is not touched, so
    /// SetEnableLiveArea still decides whether they are seen.
    /// </summary>
    private void ChooseLiveAreas(bool isBlue)
    {
        YbUtility.SetIsSceneObjectActive(m_LiveSettingBlue, isBlue);
        YbUtility.SetIsSceneObjectActive(m_LiveSettingRed, !isBlue);
    }

    private void Notify(Action<IStageSequenceEvent> news)
    {
        // Listeners are called in the order in which they were added, and destroyed ones are
        // passed over because they stay in the list. A listener must not add a new one while it
        // hears the news, since changing the list during this loop makes it throw.
        foreach (IStageSequenceEvent listener in m_sequenceEventListener)
            if (listener is not EngineObject { IsDestroyed: true }) news(listener);
    }
}
