using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>The way that the hero has gone, and when its copies have to hear of it at once.</summary>
public sealed class HeroTrack(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float SpeedChangeToSync = 0.0001f;

    private Vector3 m_lastPosition, m_PrevPosition;

    /// <summary>The ways of the last two fixed steps; not speeds.</summary>
    private Vector3 m_Velocity, m_PrevVelocity;
    private bool m_isMoveBeginSync, m_isNeedSyncNow, m_isAreaWarp, m_reservedSyncWhenResetStateFlag;

    public bool IsMoving => Flat(m_Velocity).LengthSquared() > 0.0001f;
    public bool IsNeedSyncNow => m_isNeedSyncNow;

    /// <summary>A warp of the stage has taken the hero along, and the copies do not know of it yet.</summary>
    public bool IsAreaWarp => m_isAreaWarp;

    public void SetNeedSyncNow() => m_isNeedSyncNow = true;
    public void ResetNeedSyncNowFlag() => m_isNeedSyncNow = false;
    public void NoteAreaWarp() => m_isNeedSyncNow = m_isAreaWarp = true;
    public void ForgetAreaWarp() => m_isAreaWarp = false;

    /// <summary>The copies hear of the hero as soon as its present state is over.</summary>
    public void SyncAfterState() => m_reservedSyncWhenResetStateFlag = true;

    public override void Start() => m_lastPosition = Position;

    public override void Forget(Moment moment)
    {
        if (moment != Moment.State) return;
        m_isNeedSyncNow |= m_reservedSyncWhenResetStateFlag;
        m_reservedSyncWhenResetStateFlag = false;
    }

    public void UpdateMovingDistance()
    {
        float way = Vector3.Distance(Position, m_lastPosition);
        m_lastPosition = Position;
        if (way <= 0) return;
        KyBattlePlayerScore score = Player.m_battlePlayerScore;
        if (!Control.IsDead && (Hero.IsMoving() || Hero.IsDashing())) score.AddMovingDistance(way);
        if (KyBattleController.IsGameRunning) score.AddMovingDistanceRaw(way);
    }

    public void BeginStep()
    {
        m_PrevVelocity = m_Velocity;
        m_Velocity = Position - m_PrevPosition;
        m_PrevPosition = Position;
    }

    /// <summary>The copies hear at once of each start and each stop.</summary>
    public void SyncStartsAndStops()
    {
        float change = m_Velocity.LengthSquared() - m_PrevVelocity.LengthSquared();
        if (m_isMoveBeginSync ? change >= -SpeedChangeToSync : change <= SpeedChangeToSync) return;
        m_isNeedSyncNow = true;
        m_isMoveBeginSync = !m_isMoveBeginSync;
    }
}
