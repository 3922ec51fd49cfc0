/*
 * Gathers a stage's places at its start and then answers lookups by team, number or id.
 * CreationStep pairs the teams' point lists and subscribes to the network's land callbacks, and
 * StartStep fills the relay, warp and link collections from the scene. Lookups read those
 * collections, so relay points and warp areas can't be found before StartStep. DestructionStep
 * takes the subscriptions back.
 */
using battle;

namespace Vandrix;

/// <summary>The root of a stage's scene: it tells where everything lies, and who holds how much of it.</summary>
public partial class KyStage : Component, KyConfigParam.IEventReceiver
{
    /// <summary>Of blue and of red, in the order of the players.</summary>
    public List<Transform> m_RespawnPoint1 = [], m_RespawnPoint2 = [];

    /// <summary>Where blue and red stand after the battle, the best first.</summary>
    public List<Transform> m_ResultPoint1 = [], m_ResultPoint2 = [];

    /// <summary>All that is only seen, and the part of it that the stage maker can hide.</summary>
    public SceneObject? m_StageRoot, m_StageObjectRootForStageMaker;

    /// <summary>Below these lie the lands, relay points, warp areas and links between ways.</summary>
    public SceneObject? m_LandPoints, m_RelayPoints, m_warpPoints, m_offMeshLinks;
    /// <summary>
    /// An empty m_StageCenter is filled by KyStageManager.GetStageCenter with a new object on first
    /// demand.
    /// </summary>
    public Transform? m_OverheadPosition, m_StageCenter;
    public MinimapInfo m_MinimapInfo = new();

    /// <summary>The side of the squares in which the ground is laid.</summary>
    public float m_groundGridSize = 3;

    /// <summary>For the hero skill that looks down from the sky.</summary>
    public Vector3 m_deviverHsCameraOffset;
    public float m_deviverHsCameraHight = 100;

    private readonly List<KyStageRelayPoint> m_RelayList = [];
    private readonly Dictionary<int, KyStageRelayPoint> m_RelayDic = [];
    private readonly Dictionary<int, KyStageWarpArea> m_dicWarpArea = [];
    private readonly List<NavLink> m_listOffMeshLink = [];
    private readonly List<Collider> m_fxNoHitCollider = [];

    /// <summary>Blue's, then red's.</summary>
    private List<Transform>[] m_RespawnList = [], m_ResultList = [];

    protected override void CreationStep()
    {
        // The arrays hold the same lists as the fields: points added later are seen, but a new
        // list assigned to a field after this is not.
        m_RespawnList = [m_RespawnPoint1, m_RespawnPoint2];
        m_ResultList = [m_ResultPoint1, m_ResultPoint2];
        if (m_StageCameraController == null) HideLooseCamera();
        m_stageLightSetting = GetComponent<KyStageLightSetting>();
        // These callbacks outlive the stage, so each one added here needs its removal in
        // DestructionStep.
        KyNetworkController.MltSyncLandCallback += OnMltSyncLand;
        KyNetworkController.MltLandActionCallback += OnMltLandAction;
    }

    protected override void EnablingStep()
    {
        if (KyBattleController.IsValid) StopCamera();
    }

    protected override void StartStep()
    {
        // False without a game status as well as on a player's stage; in both cases the lands are
        // not set up here.
        bool isArena = KyGameStatus.IsValid && !KyStageManager.IsStageMakerStage;
        if (m_StageRoot == null) m_StageRoot = Child("StageRoot");
        if (m_StageObjectRootForStageMaker == null && isArena) m_StageObjectRootForStageMaker = Child("StageObjectRoot");
        if (isArena) SetupLandPoints(m_LandPoints, aIsInitFx: false);
        if (m_RelayPoints != null) m_RelayPoints.GetComponentsInChildren(m_RelayList);
        // Relay ids must be unique within a stage, because Add throws on a second one and the rest
        // of this method would not run.
        foreach (KyStageRelayPoint point in m_RelayList) m_RelayDic.Add(point.m_Id, point);
        // Applies the present quality by calling the handler directly, without waiting for a
        // change.
        if (KyConfigParam.IsValid) OnQualityLevelChanged(KyConfigParam.QualityLevel);
        YbUtility.SetIsSceneObjectActive(m_ARStartEffectObject, false);
        if (m_warpPoints != null) SetupWarpArea(m_warpPoints);
        if (m_offMeshLinks != null) SetupOffMeshLink(m_offMeshLinks);
        AddStageSequenceEvent(GetComponents<IStageSequenceEvent>());
    }

    protected override void FrameStep()
    {
        // Only the host sends, and IsValid is asked before IsHost so that the question needs a
        // running battle.
        if (m_bSync && KyBattleController.IsValid && KyBattleController.IsHost()) UpdateSync();
    }

    protected override void DestructionStep()
    {
        KyNetworkController.MltSyncLandCallback -= OnMltSyncLand;
        KyNetworkController.MltLandActionCallback -= OnMltLandAction;
    }

    /// <param name="aPointId">from 1</param>
    public Transform? GetRespawnPoint(int aGroupId, int aPointId) => PointOf(GetRespawnPointList(aGroupId), aPointId);
    /// <summary>
    /// Hands out the stage's own list, not a copy, so a caller's changes would move the respawn
    /// points for everybody.
    /// </summary>
    public List<Transform>? GetRespawnPointList(int aGroupId) => OfTeam(m_RespawnList, aGroupId);

    /// <inheritdoc cref="GetRespawnPoint"/>
    public Transform? GetResultPoint(int aGroupId, int aPointId) => PointOf(GetResultPositionList(aGroupId), aPointId);
    public List<Transform>? GetResultPositionList(int aGroupId) => OfTeam(m_ResultList, aGroupId);

    public List<KyStageRelayPoint> GetRelayPointList() => m_RelayList;
    public KyStageRelayPoint? GetRelayPoint(int aId) => m_RelayDic.GetValueOrDefault(aId);
    public KyStageWarpArea? GetWarpArea(int aId) => m_dicWarpArea.GetValueOrDefault(aId);
    public Transform? GetOverheadCameraPosition() => m_OverheadPosition;
    public float GetGroundGridSize() => m_groundGridSize;
    public MinimapInfo GetMinimapInfo() => m_MinimapInfo;

    public KyBattleObject? GetStageObject(structure.Target? aTarget) => aTarget is null ? null : GetStageObject(aTarget.type, aTarget.id);

    /// <summary>
    /// Only titans can be found this way; another type, or a stage without a titan controller,
    /// gives null.
    /// </summary>
    public KyBattleObject? GetStageObject(int aType, int aId) =>
        aType == (int)TARGET_TYPE.TITAN && m_titanController != null ? m_titanController.GetTitan(aId) : null;

    /// <summary>What effects pass through.</summary>
    public List<Collider> GetFxNohitCollider() => m_fxNoHitCollider;
    public void RegistFxNohitCollider(Collider aCollider) => m_fxNoHitCollider.Add(aCollider);
    public void RegistFxNohitCollider(IEnumerable<Collider> aColliders) => m_fxNoHitCollider.AddRange(aColliders);

    /// <summary>
    /// Asks the areas kept in the dictionary, so one dropped for its duplicate id is not asked.
    /// </summary>
    public bool CheckEnterdWarpArea(SceneObject aObj)
    {
        foreach (KyStageWarpArea area in m_dicWarpArea.Values)
            if (area.IsEntered(aObj)) return true;
        return false;
    }

    public bool IsInWarpArea(SceneObject aObj)
    {
        foreach (KyStageWarpArea area in m_dicWarpArea.Values)
            if (area.IsInside(aObj)) return true;
        return false;
    }

    /// <summary>Of two areas with one id the first counts.</summary>
    public void SetupWarpArea(SceneObject aRoot)
    {
        KyStageWarpArea[] areas = aRoot.GetComponentsInChildren<KyStageWarpArea>();
        m_dicWarpArea.Clear();
        foreach (KyStageWarpArea area in areas) m_dicWarpArea.TryAdd(area.AreaId, area);
        // A second pass, since a destination may come later in the list than the area leading to
        // it. With area 1 leading to 2 and area 2 to 1, area 2 gets source 1 and area 1 gets
        // source 2. Where several lead to one, the last sets the source; an unknown destination is
        // passed over.
        foreach (KyStageWarpArea area in areas)
            if (m_dicWarpArea.TryGetValue(area.DestinationId, out KyStageWarpArea? destination)) destination.SourceId = area.AreaId;
    }

    public void SetupOffMeshLink(SceneObject aRoot)
    {
        m_listOffMeshLink.Clear();
        aRoot.GetComponentsInChildren(m_listOffMeshLink);
    }

    public void ForceUpdateOffMeshLink()
    {
        foreach (NavLink link in m_listOffMeshLink) link.UpdatePositions();
    }

    /// <summary>
    /// Group 1 reads index 0 and group 2 index 1; 0, 3 or a negative number gives null. Before
    /// CreationStep the arrays are empty, so every group gives null.
    /// </summary>
    private static List<Transform>? OfTeam(List<Transform>[] lists, int group) =>
        group >= 1 && group <= lists.Length ? lists[group - 1] : null;

    /// <summary>
    /// Counts from 1: of four points, 4 gives the last, while 0 and 5 give null, as does a missing
    /// list.
    /// </summary>
    private static Transform? PointOf(List<Transform>? points, int number) =>
        points is not null && number >= 1 && number <= points.Count ? points[number - 1] : null;

    /// <summary>
    /// Null when no child has the name, which leaves the field in StartStep empty.
    /// </summary>
    private SceneObject? Child(string name)
    {
        Transform? child = Transform.Find(name);
        return child == null ? null : child.SceneObject;
    }
}
