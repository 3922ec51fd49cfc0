using battle;

namespace Vandrix;

/// <summary>How, by whom and when a hero fell.</summary>
public sealed class KyBattleDeathRecord
{
    public DEATH_REASON m_deathReason;

    /// <summary>0 when no other player did it.</summary>
    public int m_killerUserId;

    /// <summary>Seconds since the battle began.</summary>
    public float m_time;
}
