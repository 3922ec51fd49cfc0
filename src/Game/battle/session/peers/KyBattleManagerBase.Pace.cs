namespace Vandrix;

// How often a client tells of what it runs: at two paces, by what its heroes do.
public abstract partial class KyBattleManagerBase
{
    /// <summary>Placed objects go out so many seconds after the heroes.</summary>
    protected const float SkillObjectLag = 0.2f;
    private const float IntervalBeforeStart = 2;

    protected float m_sendPositionTimer, m_sendSkillObjTimer = -SkillObjectLag;
    protected bool m_isEnableSyncPositionNow;
    private float m_sendPositionInterval = 0.3f, m_sendPositionIntervalFast = 0.1f;

    public float SendPositionInterval => IsGameStarted || m_isCountdown ? m_sendPositionInterval : IntervalBeforeStart;
    public float SendPositionIntervalFast => IsGameStarted || m_isCountdown ? m_sendPositionIntervalFast : IntervalBeforeStart;

    public virtual void InitPlayerSyncParam()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_NETWORK_SYNC) is not { } row) return;
        m_sendPositionInterval = row.param1;
        m_sendPositionIntervalFast = row.param2;
        m_isEnableSyncPositionNow = row.param3 > 0;
    }

    /// <summary>With the next frame.</summary>
    public void RequestPlayerSync() => m_sendPositionTimer = SendPositionInterval;

    protected static bool IsOwnObject(KyBattleSkillRange? placed) => placed != null && placed.m_Id != 0 && placed.IsLocalPlayer();

    protected int CountOwnObjects()
    {
        int count = 0;
        foreach (KyBattleSkillRange placed in m_listSkillRangeObject)
            if (IsOwnObject(placed)) count++;
        return count;
    }
}
