namespace Vandrix;

/// <summary>Counts its object among a card's placed ones: when there are too many, the oldest ends.</summary>
public sealed class KyBattleSkillRangeLimiter : Component
{
    private int m_id, m_limitMax = 5;
    private bool m_Initialize, m_onEnabled, m_isRegistered;
    private IBattleSkillObjectLimitterObject? m_limiterSkillRange;

    /// <summary>The same for all that count together.</summary>
    public int Id => m_id;

    public int LimitMax => m_limitMax;

    /// <param name="limited">what is ended; without it the scene object is destroyed</param>
    public void Init(int id, int limitMax, IBattleSkillObjectLimitterObject? limited)
    {
        m_id = id;
        m_limitMax = limitMax;
        m_limiterSkillRange = limited;
        m_Initialize = true;
        if (m_onEnabled) Register();
    }

    public void LimitOver()
    {
        if (m_limiterSkillRange is null or EngineObject { IsDestroyed: true }) Destroy(SceneObject);
        else m_limiterSkillRange.SkillEnd();
        Unregister();
    }

    protected override void EnablingStep()
    {
        Register();
        m_onEnabled = true;
    }

    protected override void DisablingStep()
    {
        Unregister();
        m_isRegistered = m_onEnabled = false;
    }

    private void Register()
    {
        if (!m_Initialize || m_isRegistered || !KyBattleController.IsValid) return;
        m_isRegistered = true;
        KyBattleController.SkillRangeLimiterRegist(this);
    }

    private void Unregister()
    {
        if (m_Initialize && KyBattleController.IsValid) KyBattleController.SkillRangeLimiterUnRegist(this);
    }
}

/// <summary>A skill object that a limiter can end.</summary>
public interface IBattleSkillObjectLimitterObject
{
    void SkillEnd();
}
