/*
 * Keeps running totals for one battle in plain fields, which the Add methods raise and
 * ResetStatistics clears. Team kills are split by cause into three separate counts;
 * killCountMyTeam and killCountOtherTeam add them up, or pick one through ByReason when given a
 * cause. The local player's own kills are kept apart from these, and AddKillCount does not touch
 * the team counts.
 */
using battle;

namespace Vandrix;

/// <summary>What the local player has done, which challenges ask for, and the kills of both teams, which computer players weigh.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// Kills by normal attacks only, despite the names; a team's total also needs the skill and
    /// special counts below.
    /// </summary>
    protected int m_killCountMyTeam, m_killCountOtherTeam;
    protected int m_skillKillCountMyTeam, m_skillKillCountOtherTeam;
    protected int m_spSkillKillCountMyTeam, m_spSkillKillCountOtherTeam;

    protected int m_spSkillUseCount;
    /// <summary>
    /// Here m_killCount is the total, whatever the cause, and the other two are parts of it. One
    /// normal, one skill and one special kill give 3, 1 and 1, where the team fields would hold 1,
    /// 1 and 1.
    /// </summary>
    protected int m_killCount, m_skillKillCount, m_spSkillKillCount;
    protected int m_landCaptureCount;
    protected float m_moveDistance, m_dashDistance;
    protected int m_heroActionCount;

    /// <summary>Of the card that was equipped last.</summary>
    protected EAttributeType m_prevAttribute;
    protected int m_changeAttr;
    protected int m_attackCount, m_attackAdvantage, m_attackDash;
    protected float m_landExtend;

    public void AddSpSkillUseCount() => m_spSkillUseCount++;
    public void AddAttackCount() => m_attackCount++;
    public void AddDashAttackCount() => m_attackDash++;
    public void AddAdvantageAttackCount() => m_attackAdvantage++;
    public void AddHeroActionCount() => m_heroActionCount++;
    public void AddLandExpand(float size) => m_landExtend += size;
    public void AddLandCaptureCount(int num) => m_landCaptureCount += num;

    /// <summary>
    /// Counts real changes only. Starting from A, the calls A, B, B, A count 2: the first and third
    /// repeat what was equipped.
    /// </summary>
    public void AddChangeAttributeCount(EAttributeType attr)
    {
        if (attr != m_prevAttribute) m_changeAttr++;
        m_prevAttribute = attr;
    }

    public void AddKillCount(DEATH_REASON aReason)
    {
        m_killCount++;
        if (aReason == DEATH_REASON.SPECIAL_ATTACK) m_spSkillKillCount++;
        if (aReason == DEATH_REASON.SKILL_ATTACK) m_skillKillCount++;
    }

    /// <summary>
    /// A cause other than these three is not counted for the team, while AddKillCount would still
    /// raise the player's total.
    /// </summary>
    public void AddKillCountMyTeam(DEATH_REASON aReason)
    {
        if (aReason == DEATH_REASON.NORMAL_ATTACK) m_killCountMyTeam++;
        if (aReason == DEATH_REASON.SKILL_ATTACK) m_skillKillCountMyTeam++;
        if (aReason == DEATH_REASON.SPECIAL_ATTACK) m_spSkillKillCountMyTeam++;
    }

    public void AddKillCountOtherTeam(DEATH_REASON aReason)
    {
        if (aReason == DEATH_REASON.NORMAL_ATTACK) m_killCountOtherTeam++;
        if (aReason == DEATH_REASON.SKILL_ATTACK) m_skillKillCountOtherTeam++;
        if (aReason == DEATH_REASON.SPECIAL_ATTACK) m_spSkillKillCountOtherTeam++;
    }

    /// <summary>
    /// Adding is right because AddKillCountMyTeam raises at most one of the three for each kill.
    /// </summary>
    public int killCountMyTeam() => m_killCountMyTeam + m_skillKillCountMyTeam + m_spSkillKillCountMyTeam;
    public int killCountOtherTeam() => m_killCountOtherTeam + m_skillKillCountOtherTeam + m_spSkillKillCountOtherTeam;

    /// <summary>
    /// Gives 0 for a cause that is not counted separately.
    /// </summary>
    public int killCountMyTeam(DEATH_REASON aReason) =>
        ByReason(aReason, m_killCountMyTeam, m_skillKillCountMyTeam, m_spSkillKillCountMyTeam);

    public int killCountOtherTeam(DEATH_REASON aReason) =>
        ByReason(aReason, m_killCountOtherTeam, m_skillKillCountOtherTeam, m_spSkillKillCountOtherTeam);

    /// <param name="attribute">of the card that the local player has equipped now</param>
    protected void ResetStatistics(EAttributeType attribute)
    {
        m_killCountMyTeam = m_skillKillCountMyTeam = m_spSkillKillCountMyTeam = 0;
        m_killCountOtherTeam = m_skillKillCountOtherTeam = m_spSkillKillCountOtherTeam = 0;
        m_killCount = m_skillKillCount = m_spSkillKillCount = 0;
        m_spSkillUseCount = m_heroActionCount = m_landCaptureCount = 0;
        m_attackCount = m_attackAdvantage = m_attackDash = 0;
        m_moveDistance = m_dashDistance = m_landExtend = 0;
        // Starts from the card in hand, so that reporting the same attribute first is not taken
        // for a change.
        m_prevAttribute = attribute;
        m_changeAttr = 0;
    }

    private static int ByReason(DEATH_REASON reason, int normal, int skill, int special) => reason switch
    {
        DEATH_REASON.NORMAL_ATTACK => normal,
        DEATH_REASON.SKILL_ATTACK => skill,
        DEATH_REASON.SPECIAL_ATTACK => special,
        _ => 0,
    };
}
