/*
 * Moves the hero that was hit. Move either reserves the motion until frozen time is over or
 * carries it out in order: the reaction of the body, then the pushes, then pulls, warps and
 * transports. The effects of the attack are read anew in each of these steps. Guarding stops the
 * reaction and the upward part of a launch, but a sideways push is still handed on.
 */
using System.Collections;
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// How a hit moves its target: the reaction, pushes, pulls and rides.
internal partial struct Hit
{
    /// <summary>A reserved attack is the motion alone of one that has long taken its hit points.</summary>
    private readonly bool IsReservedMotion =>
        m_attack.power == 0 && m_attack.HasAttr(ATK_ATTR.NO_DAMAGE_EFFECT) && m_attack.HasAttr_2(ATK_ATTR_2.IN_FREEZE_TIME);

    /// <summary>
    /// An attack that ignores defence counts as unguarded even when the guard was up.
    /// </summary>
    private readonly bool IsGuarded => m_attack.HasAttr(ATK_ATTR.GUARD_ENABLED) && !KyBattleUtility.IsDefenceIgnored(m_attack);

    private void Move()
    {
        if (m_hero == null) return;
        if (KyBattleTimeScaleManager.IsFreezeTime() && !m_target.IsFreezeTimeBuff)
        {
            // The copy gets power 0 and two marks, which together are what IsReservedMotion tests.
            // Without them the hit points would be taken a second time when the reserved attack
            // runs.
            AttackParam motion = m_attack with { power = 0 };
            motion.attr |= ATK_ATTR.NO_DAMAGE_EFFECT;
            motion.attr2 |= ATK_ATTR_2.IN_FREEZE_TIME;
            m_target.ReserveAttack(ref motion, m_isWeak, m_isInvincible);
            return;
        }
        React();
        ApplyPushes();
        for (int i = 0; i < m_attack.GetParamNum(); i++) Carry(m_attack.GetSkillParameter(i));
    }

    private readonly void React()
    {
        // A guarded or frozen hero shows no reaction, but Move still goes on to the pushes.
        if (IsGuarded || m_target.IsFreezeDebuff(false) || m_attack.HasAttr_2(ATK_ATTR_2.NO_DAMAGE_MOTION)) return;
        ATK_ATTR reaction = m_attack.attr;
        // The attack and its effects can all ask for a reaction, so their wishes are joined before
        // the strongest is picked.
        for (int i = 0; i < m_attack.GetParamNum(); i++) reaction |= EffectRules.ReactionOf((MASTER_CARD_ID)m_attack.GetSkillId(i));

        // Only the strongest reaction is considered, even if it is not allowed. An attack with
        // both rising and large damage but without UPPER_ENABLED causes none, not the large one.
        if (KyBattleUtility.HasAttackAttribute(reaction, ATK_ATTR.DAMAGE_RISING))
        {
            if (m_attack.HasAttr_2(ATK_ATTR_2.UPPER_ENABLED)) m_hero!.Reactions.UpperDamage();
        }
        else if (KyBattleUtility.HasAttackAttribute(reaction, ATK_ATTR.DAMAGE_LARGE))
        {
            if (m_attack.HasAttr_2(ATK_ATTR_2.CAN_LARGE_DAMAGE)) m_hero!.Reactions.LargeDamage();
        }
        else if (KyBattleUtility.HasAttackAttribute(reaction, ATK_ATTR.DAMAGE_MIDIUM)) m_hero!.Reactions.MidiumDamage();
    }

    /// <summary>
    /// Not readonly like its neighbours, because CalcPushParam takes m_attack by ref.
    /// </summary>
    private void ApplyPushes()
    {
        if (m_hero == null) return;
        for (int i = 0; i < m_attack.GetParamNum(); i++)
        {
            KySkillParamGrowth.Parameter effect = m_attack.GetSkillParameter(i);
            Vector3 push = default;
            float rate = 1, time = 0;
            KyBattleUtility.CalcPushParam(m_target, ref m_attack, ref effect, ref push, ref rate, ref time);

            // A hero that stays on its feet is not thrown up.
            bool isLaunch = EffectRules.ReactionOf((MASTER_CARD_ID)effect.skillType) == ATK_ATTR.DAMAGE_RISING;
            if (isLaunch && (IsGuarded || !m_attack.HasAttr_2(ATK_ATTR_2.UPPER_ENABLED))) push.Y = 0;
            // Scaled before the comparison below, so that the real speed of the launch is set
            // against the speed the hero already has.
            push *= rate;

            // Of two launches the stronger counts: together they would throw a hero over the fence.
            if (isLaunch && time == 0) push.Y = MathF.Max(0, push.Y - m_hero.Pushes.RisingSpeed);
            // With a launch of 12 and a hero rising at 8, only 4 is added; at 15 nothing is. The
            // sideways part is kept in both cases.
            if (push != Vector3.Zero) Push(push, time, effect);
        }
    }

    private readonly void Push(Vector3 push, float time, KySkillParamGrowth.Parameter effect)
    {
        bool ignoresState = m_attack.HasAttr_2(ATK_ATTR_2.IGNORE_STATE_FOR_PUSH)
            || effect.skillType == (int)SKILL_STATE_IGNORE_UPPER_DAMAGE;
        // The delay is tested first, so a delayed jump follows its own rules on guard and state,
        // whatever the attack says.
        if (effect.skillType == (int)SKILL_DELAYED_JUMP) m_hero!.StartRoutine(JumpLater(m_hero, push, effect.param1));
        else if (m_attack.HasAttr_2(ATK_ATTR_2.IGNORE_GUARD_FOR_PUSH))
            m_hero!.Push(push, time, aIsIgnoreState: ignoresState, aIsIgnorePushGuardBuff: true);
        else m_hero!.PushFromDamage(push, time, IsGuarded, ignoresState);
    }

    private static IEnumerator JumpLater(KyBattleHeroControl hero, Vector3 push, float seconds)
    {
        // GenerateCount tells one life of the hero from the next. If it changed during the wait,
        // the jump was meant for the former life and is dropped.
        int life = hero.Hero.GenerateCount;
        yield return new WaitSeconds(seconds);
        if (hero.Hero.GenerateCount == life) hero.PushFromDamage(push, 0, false, true);
    }

    private readonly void Carry(KySkillParamGrowth.Parameter effect)
    {
        switch ((MASTER_CARD_ID)effect.skillType)
        {
            case SKILL_PULL or SKILL_PULL_DAMAGE or SKILL_PULL_MID_DAMAGE
                or SKILL_PULL_LARGE_DAMAGE when m_attack.HasAttr_2(ATK_ATTR_2.PULL_ENABLED):
                Vector3 way = (m_target.Transform.Position - m_attack.from_pos) with { Y = 0 };
                // The smaller distance wins, so a pull never pushes away. With a touch distance of
                // 1.5 and a margin of 0.5, a target at 6 is drawn towards 2, while one at 1 keeps
                // its distance.
                float distance = MathF.Min(way.Length(), GetTouchDistance() + KyBattleParam.Instance.HERO_PULL_POS_MARGIN);
                Vector3 place = m_attack.from_pos + way.Normalized() * distance;
                // A hero that pulls itself goes all the way. Others go by their rate, at most 1:
                // with 0.5, a target at 6 that is drawn towards 2 ends at 4.
                float share = m_attacker == m_hero ? 1 : MathF.Min(m_target.ReceivePullRate, 1);
                m_hero!.Pull(Vector3.Lerp(m_target.Transform.Position, place, share), PULL_PRIORITY.SKILL);
                break;
            case SKILL_TARGET_FRONT_TRANSPORT or SKILL_PUSH_OVERWRITE_FRONT_TRANSPORT when m_attacker != null:
                // The target is first set before the attacker, just touching it, and is carried
                // from there.
                m_hero!.Warp(m_attacker.Transform.Position + m_attacker.Transform.Forward * GetTouchDistance(), false, false);
                Transport(effect);
                break;
            case SKILL_PUSH_OVER_WRITE or SKILL_TRANSPORT:
                Transport(effect);
                break;
        }
    }

    /// <summary>Without values of its own the target goes along with the attacker.</summary>
    private readonly void Transport(KySkillParamGrowth.Parameter effect)
    {
        var velocity = new Vector3(effect.param1, effect.param2, effect.param3);
        // All four values must be 0 for this. Otherwise the fourth scales the first three, so (0,
        // 0, 6) with 0.5 moves the target at (0, 0, 3), and a fourth value of 0 holds it still.
        bool goesAlong = velocity == Vector3.Zero && effect.param4 == 0 && m_attacker != null;
        m_hero!.OverWritePush(goesAlong ? m_attacker!.Hero.Velocity : velocity * effect.param4);
    }

    /// <summary>
    /// The distance between the centres at which both bodies just touch. Without an owner only the
    /// target's radius counts.
    /// </summary>
    private readonly float GetTouchDistance() => m_target.Radius + (m_attack.owner != null ? m_attack.owner.Radius : 0);
}
