/*
 * Pushes away those in an area around a hero at fixed intervals until the skill's time is over,
 * and strengthens the hero at the start. Setup makes the area as a child object and one attack
 * that all pushes share. FrameStep runs both timers, calls Push for each interval that is due and
 * removes the component at the end, whereupon DestructionStep clears away the area and the
 * following effect.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>A special that drives all around its hero away at every interval, and strengthens the hero once.</summary>
public sealed class KyBattleSkillPushField : Component
{
    private KyBattleHeroControl? m_battleHeroControlLink;
    private KySkillParamGrowth.Parameter m_SkillParam;
    private AttackParam m_AttackParam;
    private MASTER_CARD_ID m_SkillId;
    private KyBattleBuffDebuffArea? m_area;
    private SceneObject? m_goEffect;
    private float m_timer, m_intervalTimer, m_lifeTime, m_applyInterval;

    /// <param name="skillParam">power; force; seconds; interval. The row's second slot goes with each push, its third to the hero</param>
    public void Setup(KyBattleHeroControl? heroControl, KySkillParamGrowth? skillParamGrowth,
        KySkillParamGrowth.Parameter skillParam, AttackParam attackParam)
    {
        if (heroControl == null || skillParamGrowth?.SkillParamLink is not { } record)
        {
            Destroy(this);
            return;
        }
        m_battleHeroControlLink = heroControl;
        m_SkillParam = skillParam;
        m_SkillId = (MASTER_CARD_ID)record.id;
        m_lifeTime = skillParam.param3;
        m_applyInterval = SkillInterval.Of(skillParam.param4);
        m_timer = m_intervalTimer = 0;

        m_area = new SceneObject("PushField").AddComponent<KyBattleBuffDebuffArea>();
        m_area.Transform.SetParent(Transform, keepWorldPlacement: false);
        m_area.Setup(heroControl, skillParamGrowth, skillParam);
        m_area.SetEnable(true);

        // NewAttackLike begins a new parameter list with the skill id, so the push and the hero's
        // own attack below do not mix their effects.
        m_AttackParam = NewAttackLike(attackParam);
        m_AttackParam.AddParam(SKILL_PUSH, skillParam.param2, 0, 0, 0);
        m_AttackParam.AddParam(skillParamGrowth.EffectAt(1));
        // Sent only where the hero is the local player, so a copy of the hero in another player's
        // game does not send it too.
        if (heroControl.IsLocalPlayer)
        {
            AttackParam m_MyBuffAttackParam = NewAttackLike(attackParam);
            m_MyBuffAttackParam.AddParam(skillParamGrowth.EffectAt(2));
            KyBattleController.NotifyAttack(heroControl, heroControl.Hero, ref m_MyBuffAttackParam, null);
        }
        if (m_SkillId == SP_SKILL33) m_goEffect = SkillFx.Following(heroControl, "fx_ln00_special_02");
    }

    protected override void FixedStep()
    {
        if (m_area != null) m_area.ClearEnterdList();
    }

    protected override void FrameStep()
    {
        if (m_battleHeroControlLink == null) return;
        KyBattleHero hero = m_battleHeroControlLink.Hero;
        bool isRunning = !hero.IsHpZero() && !KyBattleController.IsGameResultCutting;
        if (isRunning)
        {
            m_timer += KyGameTimer.Game.deltaTime;
            m_intervalTimer += KyGameTimer.Game.deltaTime;
            // A slow frame makes up for missed pushes: interval 0.5 and timer 1.2 give two and
            // leave 0.2. As this comes before the test of the lifetime, a push due in the last
            // frame still goes out.
            for (; m_intervalTimer >= m_applyInterval; m_intervalTimer -= m_applyInterval) Push(hero);
        }
        if (isRunning && m_timer < m_lifeTime) return;
        if (m_SkillId == SP_SKILL33) SkillFx.Following(m_battleHeroControlLink, "fx_ln00_special_03");
        Destroy(this);
    }

    protected override void DestructionStep()
    {
        Destroy(m_goEffect);
        // Destroy(this) takes only the component, so the child object would live on. The area is
        // null if Setup gave up.
        if (m_area != null) Destroy(m_area.SceneObject);
    }

    private AttackParam NewAttackLike(in AttackParam model) => new()
    {
        owner = model.owner,
        sender = model.sender,
        attr_ratio = model.attr_ratio,
        card_id = model.card_id,
        attr = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.SPECIAL,
        param = [(int)m_SkillId],
    };

    private void Push(KyBattleHero hero)
    {
        // Place and power are set anew for each push, so the hero's movement and present buffs
        // count.
        m_AttackParam.from_pos = hero.Transform.Position;
        m_AttackParam.SetAndFixOverflowPower(
            KyBattleUtility.CalcBuffDebuffParam(m_SkillParam.param1, hero.GetBuffDebuffList(), SkillPotency.OfObjects, m_AttackParam.attr));
        m_area!.NotifyAttack(ref m_AttackParam);
    }
}
