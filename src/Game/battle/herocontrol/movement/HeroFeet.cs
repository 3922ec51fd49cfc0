namespace Vandrix;

/// <summary>How far the feet reach for uneven ground.</summary>
public sealed class HeroFeet(KyBattleHeroControl control) : HeroTopic(control)
{
    private GrounderIk? m_grounder;
    private bool m_hasSearchedGrounder, m_isOverrideMaxStep;
    private float m_beforeMaxStep;

    /// <summary>What puts the feet on uneven ground, where the model has such a thing.</summary>
    public GrounderIk? Grounder
    {
        get
        {
            if (m_hasSearchedGrounder || m_grounder != null || Hero == null) return m_grounder;
            m_hasSearchedGrounder = true;
            return m_grounder = Hero.GetComponentInChildren<GrounderIk>(includeInactive: true);
        }
    }

    /// <summary>For who has set the reach itself and will restore it.</summary>
    public void DisposeMaxStep()
    {
        m_isOverrideMaxStep = false;
        m_beforeMaxStep = 0;
    }

    /// <summary>Feet in the air do not reach for the ground.</summary>
    public void UpdateMaxStep()
    {
        if (IsNeedSetLowMaxStep() == m_isOverrideMaxStep) return;
        if (m_isOverrideMaxStep) ResetMaxStep();
        else SetLowMaxStep();
    }

    private bool IsNeedSetLowMaxStep() => !Hero.IsGround() || Rule.IsIn(Rule.LiftsFeet);

    private void SetLowMaxStep()
    {
        GrounderIk? grounder = Grounder;
        if (grounder == null) return;
        m_beforeMaxStep = grounder.MaximumStep;
        grounder.MaximumStep = Rule.ReachInAir;
        m_isOverrideMaxStep = true;
    }

    private void ResetMaxStep()
    {
        GrounderIk? grounder = Grounder;
        if (grounder == null) return;
        grounder.MaximumStep = m_beforeMaxStep;
        m_isOverrideMaxStep = false;
    }
}
