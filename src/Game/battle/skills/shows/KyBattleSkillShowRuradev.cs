/*
 * Init hangs the lunch on the head and starts its timer, and AfterFrameStep watches that timer.
 * When it has run out, the show effect plays once more and the component switches itself off until
 * the next Init.
 */
namespace Vandrix;

/// <summary>One hero carries the card's lunch on the head for a while.</summary>
public sealed class KyBattleSkillShowRuradev : Component
{
    private const string HeadEffectName = "fx_dk00_onigiri_head", ShowEffectName = "fx_dk00_onigiri_show";

    private Transform? m_head;
    private KyDestroyTimer? m_RuradevDestroyer;

    /// <summary>A second lunch only makes the first one last.</summary>
    public void Init(KyBattleHero? aHero, float aTime)
    {
        if (aHero == null) return;
        m_head = aHero.m_heroAnim.FindTransform(ShowFx.Head);
        if (m_head == null) return;
        if (m_RuradevDestroyer == null)
        {
            // With a time of zero there is no lunch, just the show effect.
            SceneObject? lunch = aTime > float.Epsilon ? SkillFx.Under(m_head, HeadEffectName, selfManage: false) : null;
            if (lunch != null) m_RuradevDestroyer = lunch.GetOrAddComponent<KyDestroyTimer>();
            SkillFx.Under(m_head, ShowEffectName, selfManage: false);
        }
        if (m_RuradevDestroyer == null) return;
        // Reached by a new lunch and by one already worn, whose time is set anew.
        m_RuradevDestroyer.DestroyTime = aTime;
        m_RuradevDestroyer.Play();
        Enabled = true;
    }

    protected override void AfterFrameStep()
    {
        if (m_RuradevDestroyer != null && m_RuradevDestroyer.IsActive) return;
        if (m_RuradevDestroyer != null && m_head != null) SkillFx.Under(m_head, ShowEffectName, selfManage: false);
        // Forgotten here so that the next Init makes a new lunch.
        m_RuradevDestroyer = null;
        Enabled = false;
    }
}
