/*
 * Makes and keeps the plates of the stage's lands, at most one for each land. At the start a
 * routine waits for the stage and, outside tutorials, for its camera, and then registers all
 * lands; ManualSetup starts the same registration by hand. New plates take their visibility from
 * isVisibleGlobal, which SetIsVisible changes for all, while SetIsVisibleId changes a single
 * plate. ClearAllLandNames empties the list and the sorter together.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Gives every land of the stage its plate.</summary>
public sealed class KyBattleGuiStageLandNameManager : Singleton<KyBattleGuiStageLandNameManager>
{
    [TemplateField(Required = true)] public SceneObject m_pfbStageLandName = null!;

    /// <summary>By the lands' indexes, from A.</summary>
    public Sprite[] m_spriteList = [];
    /// <summary>
    /// The minimum must not exceed 1, the upper bound in the plate's Math.Clamp, which throws if
    /// the bounds cross.
    /// </summary>
    public float m_nameMinScale = 0.3f, m_nameScalingThreshold = 10, m_invisibleAll = 50;

    /// <summary>Above the land, in the world.</summary>
    public Vector3 m_posOffsetPlayer = new(0, 2.5f, 0);

    /// <summary>In the view from above, on the canvas.</summary>
    public Vector3 m_posOffsetOverhead, m_scaleOverhead = Vector3.One;

    /// <summary>Without one, the player's.</summary>
    public Camera? m_gameCamera;

    private readonly List<KyBattleGuiStageLandName> m_guiStageLandNameList = [];
    /// <summary>
    /// False at first: plates made before SetIsVisible(true) stay inactive until it is called.
    /// </summary>
    private bool isVisibleGlobal;

    public static void RegistStageLand(KyStageLand aStageLand)
    {
        // A land that has a plate is passed over, so registering all lands again adds only the new
        // ones.
        if (!Instance.m_guiStageLandNameList.Exists(plate => plate.StageLandLink == aStageLand))
            Instance._registStageLand(aStageLand, KyBattleController.GetStageCamera());
    }

    public static void SetIsVisible(bool aIsVisible)
    {
        if (!IsValid) return;
        Instance.isVisibleGlobal = aIsVisible;
        // Overrides whatever SetIsVisibleId chose for single lands.
        foreach (KyBattleGuiStageLandName plate in Instance.m_guiStageLandNameList) plate.SceneObject.SetActive(aIsVisible);
    }

    public static void SetIsVisibleId(bool aIsVisible, EStageLandId aLandId)
    {
        KyBattleGuiStageLandName? plate = PlateOf((int)aLandId);
        if (plate != null) plate.SceneObject.SetActive(aIsVisible);
    }

    public static RectTransform? GetLandIconRectTransform(int aLandId)
    {
        KyBattleGuiStageLandName? plate = PlateOf(aLandId);
        return plate == null ? null : plate.ContaintsRootRectTransform;
    }

    /// <summary>For a stage that has been changed.</summary>
    public static void ManualSetup()
    {
        if (IsValid) Instance.StartRoutine(RegistAll());
    }

    public static void ReActivateStageLands()
    {
        if (!IsValid) return;
        // FindAll picks the active plates into a list of its own first; hidden ones are not woken
        // by this.
        foreach (KyBattleGuiStageLandName plate in Instance.m_guiStageLandNameList.FindAll(static plate => plate.SceneObject.ActiveSelf))
        {
            plate.SceneObject.SetActive(false);
            plate.SceneObject.SetActive(true);
        }
    }

    public static void ClearAllLandNames()
    {
        if (!IsValid) return;
        foreach (KyBattleGuiStageLandName plate in Instance.m_guiStageLandNameList)
        {
            KyBattleGuiNameSorter.UnregisterSortObject(plate);
            Destroy(plate.SceneObject);
        }
        // Cleared after the loop, since removing plates inside it would break the enumeration.
        Instance.m_guiStageLandNameList.Clear();
    }

    public static bool EndBattle()
    {
        ClearAllLandNames();
        // Tells whether there was an instance, not whether any plate was removed.
        return IsValid;
    }

    /// <summary>Lessons say themselves which lands have plates.</summary>
    protected override IEnumerator StartRoutineStep()
    {
        yield return null;
        while (!KyBattleController.IsReadyStage()) yield return null;
        // Yielding the inner routine makes this one last until all lands are registered.
        if (!KyBattleController.IsTutorial()) yield return RegistAll();
    }

    private static KyBattleGuiStageLandName? PlateOf(int landId) =>
        IsValid ? Instance.m_guiStageLandNameList.Find(plate => plate.StageLandLink != null && plate.StageLandLink.LandId == landId) : null;

    private static IEnumerator RegistAll()
    {
        while (KyBattleController.GetStageCamera() == null) yield return null;
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? []) RegistStageLand(land);
    }

    private void _registStageLand(KyStageLand land, Camera? stageCamera)
    {
        if (land == null) return;
        // Looked up with the first land and then kept for the later ones.
        if (m_gameCamera == null) m_gameCamera = KyBattleController.GetPlayerCamera();
        SceneObject made = Copy(m_pfbStageLandName, Transform);
        made.Name += land.LandId;
        KyBattleGuiStageLandName plate = made.GetComponent<KyBattleGuiStageLandName>()!;
        // The last digit picks the sprite: land 11 takes index 0 and 23 index 2. Land 20 gives -1,
        // for which ElementAtOrDefault yields null, and the plate goes without an icon. The copy
        // already has its parent, which the setup needs.
        plate.SetupStageLand(land, m_nameMinScale, m_nameScalingThreshold, m_invisibleAll,
            m_spriteList.ElementAtOrDefault(land.LandId % 10 - 1), m_posOffsetPlayer, m_posOffsetOverhead, m_scaleOverhead, m_gameCamera,
            stageCamera);
        made.SetActive(isVisibleGlobal);
        m_guiStageLandNameList.Add(plate);
        KyBattleGuiNameSorter.RegistSortObject(plate);
    }
}
