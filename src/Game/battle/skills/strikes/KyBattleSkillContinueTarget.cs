/*
 * Holds one attack with its target and sends it to the battle controller again and again.
 * StartSkill has to come first, since it fills the stored state and resets both counters.
 * FrameStep then calls Fire each time an interval has passed, and the component destroys itself
 * once the repeats are used up. Fire is public, and a call from outside counts as one of the
 * repeats.
 */
namespace Vandrix;

/// <summary>Repeats an attack on its target at an interval, then goes.</summary>
public sealed class KyBattleSkillContinueTarget : Component
{
    private readonly List<KyBattleObject> m_dummy = [];
    private KyBattleObject? m_target;
    private int m_repeat, m_repeatCounter;
    private float m_interval, m_intervalTime;
    private KyBattleHeroControl? m_from;
    private AttackParam m_attackParam;
    private KySkillParamGrowth? m_skillParamGrowth;

    public void StartSkill(KyBattleObject? target, int repeat, float interval, KyBattleHeroControl aFrom, ref AttackParam aAttackParam,
        KySkillParamGrowth aSkillParamGrowth)
    {
        m_target = target;
        m_dummy.Clear();
        if (target != null) m_dummy.Add(target);
        m_repeat = repeat;
        m_interval = interval;
        m_from = aFrom;
        m_skillParamGrowth = aSkillParamGrowth;
        m_attackParam.Clone(ref aAttackParam, CloneRule.NO_COPY_PARAM);
        m_attackParam.CopyParam(ref aAttackParam);
        // The stored attack drops the continuous-skill effect, so the hits that Fire sends do not
        // carry it.
        m_attackParam.RemoveEffects(static effect => effect == MASTER_CARD_ID.SKILL_CONTINUOUS_SKILL);
        m_repeatCounter = 0;
        m_intervalTime = 0;
    }

    public void Fire()
    {
        KyBattleController.NotifySkillAttack(m_from, ref m_attackParam, m_skillParamGrowth, m_dummy, m_target);
        m_repeatCounter++;
    }

    protected override void FrameStep()
    {
        m_intervalTime += KyGameTimer.Game.deltaTime;
        if (m_intervalTime >= m_interval && m_repeatCounter < m_repeat)
        {
            Fire();
            // The remainder is kept so that the rhythm does not drift: at an interval of 0.5, a
            // time of 0.6 leaves 0.1 for the next hit.
            m_intervalTime -= m_interval;
        }
        if (m_repeatCounter >= m_repeat) Destroy(this);
    }
}
