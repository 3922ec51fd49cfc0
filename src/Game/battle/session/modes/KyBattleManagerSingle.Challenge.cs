using static Vandrix.MASTER_SINGLE_ID;

namespace Vandrix;

/// <summary>How far the player is with what the challenge asks for.</summary>
public sealed partial class KyBattleManagerSingle
{
    /// <summary>Where the own hero stood at the last count.</summary>
    private Vector3 m_prevTransform;

    /// <summary>The own hero was dead at the last count: the way to where it comes back was not walked.</summary>
    private bool m_wasDead;

    private MASTER_SINGLE_ID Rule => (MASTER_SINGLE_ID)m_mdBoardChallenge!.rule_id;

    public void UpdateChallengeProgress()
    {
        int progress = CountProgress();
        if (progress != KyBattleController.GetGuiSingleChallengeProgress()) KyBattleController.SetGuiSingleChallengeProgress(progress);
        if (!KyBattleController.IsGuiSingleChallengeComplete() && _isCompleteChallengeCond(progress))
            KyBattleController.SetGuiSingleChallengeComplete();
    }

    private void InitChallengeCounters()
    {
        ResetStatistics(m_player!.HeroReal.GetCurrentAttributeType());
        m_prevTransform = m_player.Transform.Position;
    }

    private bool _isCompleteChallengeCond(int progress) => Rule switch
    {
        RULE_NORMAL => true,
        >= RULE_USE_SPSKILL and <= RULE_LANDEXTEND => progress >= m_mdBoardChallenge!.rule_param_2,
        _ => false,
    };

    private int CountProgress()
    {
        if (Rule is RULE_DISTANCE_MOVE or RULE_DISTANCE_DASH) MeasureDistance(m_player!);
        return ProgressOf(m_mdBoardChallenge!);
    }

    /// <summary>
    /// What the player has done so far of what a challenge counts. Distances are measured only for the one that is played.
    /// </summary>
    public int ProgressOf(KyMasterDataSingleChallengeRecord challenge)
    {
        KyBattlePlayer player = m_player!.BattlePlayer;
        return (MASTER_SINGLE_ID)challenge.rule_id switch
        {
            RULE_USE_SPSKILL => m_spSkillUseCount,
            RULE_USE_SKILL => KyBattleUtility.GetSkillUseCount(player),
            RULE_KILL => m_killCount,
            RULE_KILL_SPSKILL => m_spSkillKillCount,
            RULE_KILL_SKILL => m_skillKillCount,
            RULE_LANDPOINT => m_landCaptureCount,
            RULE_SCOREPOINT => player.m_battlePlayerScore.BattleScore(),
            RULE_DISTANCE_MOVE => (int)m_moveDistance,
            RULE_DISTANCE_DASH => (int)m_dashDistance,
            RULE_HEROACTION => m_heroActionCount,
            RULE_USE_SKILL_TYPE => KyBattleUtility.GetSkillUseCount(player, challenge.rule_param_3),
            RULE_CHANGE_ATTR => m_changeAttr,
            RULE_ATTACK => m_attackCount,
            RULE_ATTACK_DASH => m_attackDash,
            RULE_ATTACK_ADVANTAGE => m_attackAdvantage,
            RULE_LANDEXTEND => (int)m_landExtend,
            _ => 0,
        };
    }

    private void MeasureDistance(KyBattleHeroControl control)
    {
        KyBattleHero body = control.Hero;
        Vector3 position = control.Transform.Position;
        bool isUnderWay = body.IsMoving() || body.IsDashing() || body.IsDashJump() || body.IsJump() || body.IsAir() || body.IsGround();
        if (isUnderWay && !m_wasDead)
        {
            float distance = Vector3.Distance(position, m_prevTransform);
            m_moveDistance += distance;
            if (control.IsInputDash) m_dashDistance += distance;
        }
        m_prevTransform = position;
        m_wasDead = control.BattlePlayer.IsDead();
    }
}
