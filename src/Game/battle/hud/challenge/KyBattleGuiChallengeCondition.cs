using static Vandrix.MASTER_SINGLE_ID;

namespace Vandrix;

/// <summary>What a challenge asks for and how far the player is, on the HUD throughout the battle.</summary>
public sealed class KyBattleGuiChallengeCondition : YbComponent
{
    /// <summary>Holds progress, slash and need.</summary>
    public SceneObject m_goRuleCond = null!;
    public TextLabel m_txtChallenge = null!, m_txtProgress = null!, m_txtSlash = null!, m_txtNeed = null!;

    /// <summary>Plays from the moment the condition is met, and the objects beside it are shown.</summary>
    public Animator? m_animComp;
    public SceneObject[] m_objCompList = [];

    private int m_ruleId, m_progress;
    private bool m_bComplete;

    public void Setup(KyMasterDataSingleChallengeRecord? record)
    {
        SceneObject.SetActive(record is not null && KyBattleController.IsSingle());
        if (!SceneObject.ActiveSelf) return;
        m_ruleId = record!.rule_id;
        m_txtChallenge.Text = record.GetRuleTextInGame();
        if (!IsNeedDispCond()) m_goRuleCond.SetActive(false);
        else if (record.rule_param_2 < 1)
        {
            foreach (TextLabel number in new[] { m_txtNeed, m_txtProgress, m_txtSlash }) number.SceneObject.SetActive(false);
        }
        else
        {
            SetProgress(0);
            m_txtNeed.Text = $"{record.rule_param_2}";
        }
        SetEnableDiagonals(false);
        m_objCompList.SetActive(false);
    }

    public void SetProgress(int progress)
    {
        if (!SceneObject.ActiveSelf || !m_txtProgress.SceneObject.ActiveSelf) return;
        m_progress = progress;
        m_txtProgress.Text = $"{progress}";
    }

    public int GetProgress() => m_progress;

    /// <summary>A rule that counts nothing is met from the start.</summary>
    public bool IsChallengeComplete() => !IsNeedDispCond() || m_bComplete;

    public bool IsNeedDispCond() => (MASTER_SINGLE_ID)m_ruleId is >= RULE_USE_SPSKILL and <= RULE_LANDEXTEND;

    public void SetChallengeComplete()
    {
        if (IsChallengeComplete()) return;
        m_bComplete = true;
        SetEnableDiagonals(true);
        m_objCompList.SetActive(true);
    }

    public void SetEnableDiagonals(bool flag)
    {
        if (m_animComp != null) m_animComp.Enabled = flag;
    }

    protected override void _onStart()
    {
        if (!KyBattleController.IsSingle()) SceneObject.SetActive(false);
    }
}
