namespace Vandrix;

/// <summary>What a player has done in this battle, and the points for it.</summary>
public sealed class KyBattlePlayerScore(KyBattlePlayer? player = null)
{
    /// <summary>The part of a second of growing a land that the lands have not passed on yet.</summary>
    public float ExpandingAreaTimeSecondsTemp;

    private common.BattleScore m_counts = new();
    private bool m_isSumStale;

    public int KillCount => m_counts.killCount;
    public int DeathCount => m_counts.deathCount;
    public int CaptureCount => m_counts.captureCount;
    public int SentDamage => m_counts.sentDamage;
    public int Heal => m_counts.heal;

    /// <summary>The counters, for changing them.</summary>
    private common.BattleScore Changed
    {
        get
        {
            m_isSumStale = true;
            return m_counts;
        }
    }

    public void AddCardSkillCount(int aAdd) => Changed.cardSkillCount += aAdd;
    public void AddSpecialSkillCount(int aAdd) => Changed.specialSkillCount += aAdd;
    public void AddHeroActionCount(int aAdd) => Changed.heroActionCount += aAdd;
    public void AddChangeAttrCount(int aAdd) => Changed.changeAttrCount += aAdd;
    public void AddHeal(int aAdd) => Changed.heal = Sum(m_counts.heal, aAdd);
    public void AddCardHealCount(int aAdd) => Changed.cardHealCount += aAdd;
    public void AddActionHealCount(int aAdd) => Changed.actionHealCount += aAdd;
    public void AddHeroSkillHealCount(int aAdd) => Changed.heroSkillHealCount += aAdd;
    public void AddMovingDistance(float distance) => Changed.movingDistance += distance;
    public void AddMovingDistanceRaw(float distance) => Changed.movingDistanceRaw += distance;
    public void AddExpandingAreaTimeSeconds(float seconds) => Changed.expandingAreaTimeSeconds += seconds;
    public void AddCaptureCount(int aAdd) => Changed.captureCount += aAdd;
    public void AddDeath() => Changed.deathCount++;
    public void AddAssist() => Changed.assistCount++;
    public void AddKillAssist() => Changed.killAssistCount++;

    public void AddKill(int killsInARow)
    {
        Changed.killCount++;
        m_counts.continuousKillMax = Math.Max(m_counts.continuousKillMax, killsInARow);
    }

    /// <param name="lost">the hit points that the hit really took</param>
    public void AddSentDamage(int lost, int power)
    {
        Changed.sentDamage = Sum(m_counts.sentDamage, lost);
        m_counts.sentDamageRaw = Sum(m_counts.sentDamageRaw, power);
    }

    /// <inheritdoc cref="AddSentDamage"/>
    public void AddReceivedDamage(int lost, int power)
    {
        Changed.receivedDamage = Sum(m_counts.receivedDamage, lost);
        m_counts.receivedDamageRaw = Sum(m_counts.receivedDamageRaw, power);
    }

    /// <summary>Seconds. They give no points, and travel with the next change.</summary>
    public void AddStayTime(float inLand, float inRespawnArea)
    {
        m_counts.stayLandAreaTime += inLand;
        m_counts.stayRespawnAreaTime += inRespawnArea;
    }

    public int GetBattlePointBaseCapture() => (int)KyMasterDataUtility.GetBattlePointBaseCapture(m_counts.captureCount);
    public int GetBattlePointKill() => (int)KyMasterDataUtility.GetBattlePointKill(m_counts.killCount, m_counts.killAssistCount);

    public int GetBattlePointAssist() => (int)KyMasterDataUtility.GetBattlePointAssist(
        m_counts.assistCount, m_counts.cardHealCount, m_counts.actionHealCount, m_counts.heroSkillHealCount);

    public int GetBattlePointGood() =>
        (int)KyMasterDataUtility.GetBattlePointGood(m_counts.cardSkillCount, m_counts.specialSkillCount,
            m_counts.expandingAreaTimeSeconds);

    /// <summary>The sum of all points. One that another client has told holds until the next change here.</summary>
    public int BattleScore()
    {
        if (m_isSumStale)
            m_counts.battleScore = Math.Max(0,
                GetBattlePointBaseCapture() + GetBattlePointKill() + GetBattlePointAssist() + GetBattlePointGood());
        m_isSumStale = false;
        return m_counts.battleScore;
    }

    public common.BattleScore ToBattleScoreStructure()
    {
        common.BattleScore score = Protocol.VdxSerializer.Copy(m_counts);
        score.battleScore = BattleScore();
        score.heroId = player?.GetHeroId() ?? 0;
        score.battleRank = (int)(player?.m_playerInfoLink?.user?.battleRank ?? 0);
        score.timeSeconds = (int)(KyBattleController.RuleTime - KyBattleController.GameTimer);
        return score;
    }

    /// <summary>
    /// What the host has counted while the player was away. It may lack the last that the player had won before, and nobody loses points
    /// by coming back.
    /// </summary>
    public void CatchUp(common.BattleScore? told)
    {
        if (told is null) return;
        if (told.battleScore >= BattleScore())
        {
            CopyFromBattleScoreStructure(told);
            return;
        }
        Changed.killCount = Math.Max(m_counts.killCount, told.killCount);
        m_counts.deathCount = Math.Max(m_counts.deathCount, told.deathCount);
    }

    public void CopyFromBattleScoreStructure(common.BattleScore? score)
    {
        if (score is null) return;
        m_counts = Protocol.VdxSerializer.Copy(score);
        m_isSumStale = false;
    }

    private static int Sum(int total, int more) => (int)Math.Min((long)total + more, int.MaxValue);
}
