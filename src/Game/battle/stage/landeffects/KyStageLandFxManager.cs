/*
 * Keeps the templates and colours for the effects of lands and puts them on the lands.
 * StartRoutineStep waits for the stage and its list of lands and then calls InitLandFx, which
 * gives a land its ground, links its key and adds its KyStageLandFxBarrier. InitLandFx can also be
 * called directly, as IsInitializeFx keeps a land from being dressed twice. The static methods
 * serve the key's breaking and need the singleton's instance, so KyStageLandEventReceiver asks
 * IsValid before it uses them.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Holds what shows on lands, and dresses them with it when the stage is there.</summary>
public sealed class KyStageLandFxManager : Singleton<KyStageLandFxManager>
{
    /// <summary>Without one, the player's.</summary>
    public Camera? m_battleCamera;

    // The dots on its ground, and the circle around them.
    [TemplateField(Required = true)] public SceneObject m_pfbAreaFx = null!;
    [TemplateField(Required = true)] public Material m_matFx = null!;
    public float m_areaFxPosOffsetY = 0.1f;
    public KyStageLandFxKeyColorParam AreaCircleColorParamBloom = new(), AreaCircleColorParamNonBloom = new();
    public KyStageLandFxKeyColorParam AreaDotColorParamBloom = new(), AreaDotColorParamNonBloom = new();

    // Its key. When that breaks it is hidden after a delay and for a duration, both in seconds.
    public KyStageLandFxKeyColorMaterials m_KeyColorMaterials = new();
    [TemplateField(Required = true)] public SceneObject m_pfbFxKeyBreak = null!;
    public KyStageLandFxKeyColorParam KeyBreakColorParamBloom = new(), KeyBreakColorParamNonBloom = new();
    /// <summary>
    /// With a duration of 0 or less the key comes back right after the burst, and its animator is
    /// not stopped.
    /// </summary>
    public float m_keyBreakInvisibleDuration = 1, m_keyBreakInvisibleDelay = 1;

    // What happens on it.
    [TemplateField(Required = true)] public SceneObject m_pfbBarrierFx = null!;
    [TemplateField(Required = true)]
    public SceneObject m_pfbFxBaseCapture = null!, m_pfbFxBaseCaptureStrong = null!,
        m_pfbFxBaseCaptureStrongSpeed = null!;
    [TemplateField(Required = true)] public SceneObject m_pfbFxAreaWarning = null!, m_pfbFxAreaExpansion = null!, m_pfbFxAreaMax = null!;
    public KyStageLandFxKeyColorParam BaseCaptureColorParamBloom = new(), BaseCaptureColorParamNonBloom = new();
    public KyStageLandFxKeyColorParam AreaWarningColorParamBloom = new(), AreaWarningColorParamNonBloom = new();
    public KyStageLandFxKeyColorParam AreaExpansionColorParamBloom = new(), AreaExpansionColorParamNonBloom = new();
    public KyStageLandFxKeyColorParam AreaMaxColorParamBloom = new(), AreaMaxColorParamNonBloom = new();
    /// <summary>
    /// Radians a second, although it is called a ratio: 10 makes about 1.6 blinks a second.
    /// </summary>
    public float m_areaWarningExpansionBlinkSpeedRatio = 10;

    /// <summary>
    /// Makes a new copy at each call. The caller keeps it and uses it again for later bursts.
    /// </summary>
    public static SceneObject EmitKeyBreak() => Copy(Instance.m_pfbFxKeyBreak);
    public static float GetKeyBreakInvisibleDelay() => Instance.m_keyBreakInvisibleDelay;
    public static float GetKeyBreakInvisibleDuration() => Instance.m_keyBreakInvisibleDuration;

    /// <summary>
    /// Chosen at each call, so a change of quality shows from the next painting of the pieces.
    /// </summary>
    public static KyStageLandFxKeyColorParam GetKeyBreakColorParam() =>
        KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_BLOOM)
        ? Instance.KeyBreakColorParamBloom : Instance.KeyBreakColorParamNonBloom;

    /// <summary>
    /// Hands out m_matFx itself, not a copy as DressGround makes, so painting it would change the
    /// template for lands dressed later.
    /// </summary>
    public KyStageLandFxKeyColorParamSet GetColorParamSet() =>
        new(m_matFx, AreaCircleColorParamBloom, AreaCircleColorParamNonBloom, AreaDotColorParamBloom, AreaDotColorParamNonBloom);

    /// <summary>Each land only once.</summary>
    public void InitLandFx(KyStageLand[] stageLandList)
    {
        // Must be settled before the loop, because the barriers get the camera when they are set
        // up.
        if (m_battleCamera == null) m_battleCamera = App.GameSceneMainCamera;
        foreach (KyStageLand land in stageLandList)
        {
            if (land.IsInitializeFx) continue;
            DressGround(land);
            DressKey(land);
            land.SceneObject.AddComponent<KyStageLandFxBarrier>().SetStageLand(
                m_battleCamera, land, m_pfbBarrierFx, m_pfbFxBaseCapture, m_pfbFxBaseCaptureStrong, m_pfbFxBaseCaptureStrongSpeed,
                    BaseCaptureColorParamBloom, BaseCaptureColorParamNonBloom, m_areaWarningExpansionBlinkSpeedRatio, m_pfbFxAreaWarning,
                    AreaWarningColorParamBloom, AreaWarningColorParamNonBloom, m_pfbFxAreaExpansion, AreaExpansionColorParamBloom,
                    AreaExpansionColorParamNonBloom, m_pfbFxAreaMax, AreaMaxColorParamBloom, AreaMaxColorParamNonBloom);
            land.IsInitializeFx = true;
        }
    }

    protected override IEnumerator StartRoutineStep()
    {
        // Three waits in a row: one frame, then until the stage is ready, then until the list of
        // lands can be found below this object.
        yield return null;
        while (!KyBattleController.IsReadyStage()) yield return null;
        Transform? lands;
        while ((lands = Transform.Find("Stage/LandList")) == null) yield return null;
        // Lands that are inactive now are dressed as well, so they have their effects when they
        // are switched on.
        InitLandFx(lands.GetComponentsInChildren<KyStageLand>(includeInactive: true));
    }

    private void DressGround(KyStageLand land)
    {
        SceneObject ground = Copy(m_pfbAreaFx);
        // Lifted a little, 0.1 by default, above the land's origin.
        YbUtility.SetTransformParent(ground.Transform, land.Transform, Vector3.UnitY * m_areaFxPosOffsetY, Vector3.One, Quaternion.Identity);
        // The land gets its own copy of the material, so colours set on it do not show on other
        // lands. The template has to carry a KyStageLandAreaFx, or this line throws.
        ground.GetComponent<KyStageLandAreaFx>()!.SetLand(land, new Material(m_matFx),
            AreaCircleColorParamBloom, AreaCircleColorParamNonBloom, AreaDotColorParamBloom, AreaDotColorParamNonBloom);
    }

    private void DressKey(KyStageLand land)
    {
        KyStageLandFxKeyColor? key = land.GetComponent<KyStageLandFxKeyColor>();
        // The key's colour component and the receiver are both optional. SetStageLand colours the
        // key at once.
        if (key != null) key.SetStageLand(land, m_KeyColorMaterials);
        KyStageLandEventReceiver? receiver = land.GetComponent<KyStageLandEventReceiver>();
        // May pass on null; the burst then leaves the key's material alone.
        if (receiver != null) receiver.FxKeyColorLink = key;
    }
}
