using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// How a copy follows the orders and the places that its owner's client sends.
public partial class KyBattleSkillRange
{
    /// <summary>A copy jumps when it is so far off, stops when it is so near, and glides for no more than so many seconds.</summary>
    private const float WarpDistanceThresholdSquared = 25, StopThresholdSquared = 0.01f, WarpTimeThresold = 1;

    private const float SmoothTime = 0.5f;

    private bool m_bRemoteFire, m_bRemoteDestroy, m_bDestroyByGroundLost, m_isRemotePositionDirty;
    private float m_lastRemoteUpdatedTime, m_positionUpdateElapsedTime;
    private Vector3 m_lastRemotePosition, m_lastLocalPosition, m_lastVelocity;

    public bool IsRecievedFirstSync { get; set; } = true;

    /// <summary>It is listed in its owner's records, and ends on other clients when it is no longer.</summary>
    public bool IsSyncObject { get; set; } = true;

    /// <summary>Set before the set-up on an object that is made from a record: it prepares only for as long as is left.</summary>
    public bool IsRemoteCopy { get; set; }

    public List<ISynchronizableSkillRangeComponent> SynchronizableSkillRangeComponents => m_synchronizableHeroComponents;

    // PERF: an owner tells of each object several times a second. A record is encoded as soon as it is sent, so one serves every time.
    public structure.SyncSkillObjInfo? SyncRecord { get; set; }

    public bool IsNeedSyncPos() => GetMoveType() == EMoveType.Stand && RecordId is not (HR_PASSIVE04 or HR_PASSIVE37 or HR_ACTION04);

    /// <summary>Whether it glides to a received place.</summary>
    public bool IsNeedCompletionPos() => RecordId != HR_ACTION37;

    public void NotifyRemoteFire() => m_bRemoteFire = true;
    public void NotifyRemoteDestroy() => m_bRemoteDestroy = true;
    public void NotifyDestroyByGroundLost() => m_bDestroyByGroundLost = true;

    public void UpdatePositionByRemoteState(structure.SyncSkillObjInfo record, bool isFirstSync)
    {
        if (record.pos is not { } sent || !(record.totalElapsedTime > m_lastRemoteUpdatedTime)) return;
        var place = new Vector3(sent.x, sent.y, sent.z);
        if (!float.IsFinite(place.LengthSquared())) return;
        m_isRemotePositionDirty = Vector3.DistanceSquared(Transform.Position, place) < WarpDistanceThresholdSquared;
        if (!m_isRemotePositionDirty) Transform.Position = place;
        m_positionUpdateElapsedTime = 0;
        m_lastRemotePosition = place;
        m_lastRemoteUpdatedTime = record.totalElapsedTime;
        m_lastLocalPosition = Transform.Position;
        m_lastVelocity = Vector3.Zero;
    }

    public void ChangePosition(Vector3 delta)
    {
        if (m_rigidbody != null) m_rigidbody.MovePosition(Transform.Position + delta);
        else Transform.Position += delta;
    }

    private void FollowRemotePosition()
    {
        if (!m_isRemotePositionDirty) return;
        Vector3 here = Transform.Position, goal = m_lastRemotePosition;
        m_positionUpdateElapsedTime += Time.Delta;
        var next = new Vector3(
            Maths.SmoothDamp(here.X, goal.X, ref m_lastVelocity.X, SmoothTime, Time.Delta),
            Maths.SmoothDamp(here.Y, goal.Y, ref m_lastVelocity.Y, SmoothTime, Time.Delta),
            Maths.SmoothDamp(here.Z, goal.Z, ref m_lastVelocity.Z, SmoothTime, Time.Delta));
        bool hasPassed = Vector3.Dot(m_lastLocalPosition - goal, here - goal) < 0;
        bool isDone = !IsNeedCompletionPos() || hasPassed || Vector3.DistanceSquared(next, goal) <= StopThresholdSquared
            || m_positionUpdateElapsedTime >= WarpTimeThresold;
        ChangePosition((isDone ? goal : next) - here);
        m_isRemotePositionDirty = !isDone;
    }
}
