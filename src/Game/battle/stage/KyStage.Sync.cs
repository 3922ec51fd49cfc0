/*
 * Carries the state of lands, floors and titans between clients. UpdateSync sends a full message
 * from Describe whenever SyncInterval has passed, and in the frames between only the floors that
 * have changed. Receivers take the first kind in OnMltSyncLand and the second in OnMltLandAction,
 * and both correct floors through Correct. Floors, titans and jets have to be registered through
 * the setters before they take part.
 */
using battle;

namespace Vandrix;

// The host tells the others how lands, falling floors and titans stand.
public partial class KyStage
{
    /// <summary>Seconds: in the game, during its opening, and before that.</summary>
    private const float SEND_LAND_INTERVAL = 0.5f, SEND_LAND_INTERVAL_BEFORE_START = 1, SEND_LAND_INTERVAL_LOADING = 5;
    private const int Everybody = 0;

    /// <summary>It has several falling floors, and not one at most.</summary>
    public bool m_useFallingFloorsList;

    /// <summary>By ascending id.</summary>
    private readonly List<KyStageLandFallingFloor> m_sendSignalFloors = [];

    // PERF: a datagram that is not guaranteed is encoded at once, so one serves for all.
    private readonly MltSyncLand m_outgoing = new();
    private KyStageLandFallingFloor? m_fallingFloor;
    private KyStageTitanController? m_titanController;
    private KyStageJetManager? m_jetManager;
    private float m_syncTimer;
    private bool m_bSync = true;

    public KyStageJetManager? JetManager => m_jetManager;

    /// <summary>
    /// Chosen anew at each reading, so a change of phase works at once: 1.2 seconds on the timer
    /// are too few while loading, but enough for a message as soon as the countdown begins.
    /// </summary>
    private static float SyncInterval =>
        KyBattleController.IsGameStarted ? SEND_LAND_INTERVAL
        : KyBattleController.IsCountdown || KyBattleController.IsTeamAppearance ? SEND_LAND_INTERVAL_BEFORE_START
        : SEND_LAND_INTERVAL_LOADING;

    public void StopSyncLand() => m_bSync = false;
    public void SetTitanController(KyStageTitanController aController) => m_titanController = aController;
    public void SetJetManager(KyStageJetManager aManager) => m_jetManager = aManager;

    public void SetFallingFloor(KyStageLandFallingFloor aFloor)
    {
        // Without the list there is one floor, and a later call replaces it.
        if (!m_useFallingFloorsList)
        {
            m_fallingFloor = aFloor;
            return;
        }
        m_sendSignalFloors.Add(aFloor);
        // The order matters for the network: a full message holds no floor ids, and OnMltSyncLand
        // matches floors by their place in the list. Both sides must therefore have the same
        // floors in the same order.
        m_sendSignalFloors.Sort(static (a, b) => a.m_Id.CompareTo(b.m_Id));
    }

    /// <summary>Whether a hero there had better go: the floor is about to fall, or a titan to step there.</summary>
    public bool IsPerilous(Vector3 place)
    {
        const float TitansReach = 4.5f;
        foreach (KyStageLandFallingFloor floor in m_sendSignalFloors)
            if (floor.IsGivingWayAt(place)) return true;
        if (m_fallingFloor != null && m_fallingFloor.IsGivingWayAt(place)) return true;
        if (m_titanController == null) return false;
        // Height is left out, so a titan 3 metres off along both x and z is about 4.24 away and
        // counts, however high it stands.
        foreach (KyStageTitan titan in m_titanController.TitanList)
            if (((titan.Transform.Position - place) with { Y = 0 }).Length() < TitansReach) return true;
        return false;
    }

    /// <summary>Good until the next call.</summary>
    public MltSyncLand Describe()
    {
        MltSyncLand message = m_outgoing;
        // The one message is used again and its entries are filled in place, so the list must
        // first get the right length.
        message.land.Resize(m_LandList.Count);
        for (int i = 0; i < m_LandList.Count; i++) m_LandList[i].Describe(message.land[i]);
        DescribeFloors(message);
        DescribeTitans(message.stageTitanSyncInfo);
        return message;
    }

    public void OnMltSyncLand(int aUserId, MltSyncLand aData)
    {
        // The host's own state is the one that counts, so it takes no correction.
        if (KyBattleController.IsHost()) return;
        // A land unknown here, or a group that EGroupId does not define, is passed over and the
        // rest still applied.
        foreach (structure.LandInfo info in aData.land)
            if (m_LandDic.TryGetValue(info.landId, out KyStageLand? land) && Enum.IsDefined((EGroupId)info.groupId)) land.SyncCapture(info);

        // Stops at the shorter of the two lists, so floors that only one side has are left alone.
        for (int i = 0; i < Math.Min(m_sendSignalFloors.Count, aData.fallingFloorInfo.Count); i++)
        {
            structure.FallingFloorInfo info = aData.fallingFloorInfo[i];
            Correct(
                m_sendSignalFloors[i], info.fallFloorAnimationHash, info.fallFloorAnimationTime, info.fallFloorScaleIndex, info.fallFloorTimer);
        }
        Correct(m_fallingFloor, aData.fallFloorAnimationHash, aData.fallFloorAnimationTime, aData.fallFloorScaleIndex,
            aData.fallFloorFallTimer);

        if (m_titanController == null) return;
        foreach (structure.StageTitanSyncInfo info in aData.stageTitanSyncInfo)
        {
            KyStageTitan? titan = m_titanController.GetTitan(info.titanId);
            if (titan != null) titan.SyncInfo(info);
        }
    }

    public void OnMltLandAction(int aUserId, MltLandAction aData)
    {
        // The pattern also fails on a null id, so such a message is ignored like one about another
        // kind of target.
        if (aData.id is not { type: (int)TARGET_TYPE.FALLFLOOR } target) return;
        KyStageLandFallingFloor? floor = m_useFallingFloorsList
            ? m_sendSignalFloors.Find(listed => listed.m_Id == target.id) : m_fallingFloor;
        // The order must mirror SendChange: actionParam1 is the animation's time and actionParam2
        // the fall timer. Here the floor is found by id, not by its place in the list.
        Correct(floor, aData.actionId, aData.actionParam1, aData.subId, aData.actionParam2);
    }

    private static void Correct(KyStageLandFallingFloor? floor, int state, float time, int index, float fallTimer)
    {
        // A floor that is not found, or an index below zero, leaves everything as it was, so
        // callers pass both on unchecked.
        if (floor != null && index >= 0) floor.SyncFallingFloor(state, time, index, fallTimer);
    }

    private static void SendChange(KyStageLandFallingFloor? floor)
    {
        if (floor == null || !floor.IsChangeState) return;
        var action = new MltLandAction
        {
            id = new structure.Target { type = (int)TARGET_TYPE.FALLFLOOR, id = floor.m_Id },
            actionId = floor.CurrentAnimatorStateHashForSync,
            subId = floor.SyncFloorIndex,
            actionParam1 = floor.CurrentAnimatorNormalizedTimeForSync,
            actionParam2 = floor.FallTimer,
        };
        KyNetworkControllerHub.SendMltLandAction(action, Everybody);
    }

    private void UpdateSync()
    {
        m_syncTimer += KyGameTimer.System.deltaTime;
        if (m_syncTimer >= SyncInterval)
        {
            // The full message already holds the values that SendChange would send, so this frame
            // sends no single changes.
            KyNetworkControllerHub.SendMltSyncLand(Describe(), Everybody);
            m_syncTimer = 0;
            return;
        }
        foreach (KyStageLandFallingFloor floor in m_sendSignalFloors) SendChange(floor);
        SendChange(m_fallingFloor);
    }

    private void DescribeFloors(MltSyncLand message)
    {
        message.fallingFloorInfo.Resize(m_sendSignalFloors.Count);
        for (int i = 0; i < m_sendSignalFloors.Count; i++)
        {
            KyStageLandFallingFloor floor = m_sendSignalFloors[i];
            structure.FallingFloorInfo info = message.fallingFloorInfo[i];
            info.fallFloorAnimationHash = floor.CurrentAnimatorStateHashForSync;
            info.fallFloorScaleIndex = floor.SyncFloorIndex;
            info.fallFloorTimer = floor.FallTimer;
            info.fallFloorAnimationTime = floor.CurrentAnimatorNormalizedTimeForSync;
        }
        // The single floor has its own fields beside the list. Without such a floor they are not
        // written, and a receiver without one ignores them in Correct.
        if (m_fallingFloor == null) return;
        message.fallFloorAnimationHash = m_fallingFloor.CurrentAnimatorStateHashForSync;
        message.fallFloorScaleIndex = m_fallingFloor.SyncFloorIndex;
        message.fallFloorFallTimer = m_fallingFloor.FallTimer;
        message.fallFloorAnimationTime = m_fallingFloor.CurrentAnimatorNormalizedTimeForSync;
    }

    private void DescribeTitans(List<structure.StageTitanSyncInfo> infos)
    {
        // Without a controller the list shrinks to nothing, so no titan of an earlier message is
        // sent again, and the loop below never reaches the missing controller.
        infos.Resize(m_titanController == null ? 0 : m_titanController.TitanList.Count);
        for (int i = 0; i < infos.Count; i++)
        {
            KyStageTitan titan = m_titanController!.TitanList[i];
            infos[i].titanId = titan.TitanId;
            infos[i].animationHash = titan.CurrentAnimatorStateHashForSync;
            infos[i].animationTimeNormal = titan.CurrentAnimatorNormalizedTimeForSync;
            infos[i].animationTimeRest = titan.CurrentAnimatorRestTime;
        }
    }
}
