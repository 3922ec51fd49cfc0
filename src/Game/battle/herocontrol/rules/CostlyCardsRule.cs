/*
 * Charges life for the hero's cards and takes the rest when its special ends. StrikeWithCard sends
 * the cost through the attack path as a hit by the hero on itself, once until Forget sees a new
 * state. CallForSpecial arms the final cost, which EndSpecial collects. AfterBuffs separately
 * voices the suspended passive.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The hero's cards cost life, though never its last point. The end of its special costs all the rest.</summary>
public sealed class CostlyCardsRule : HeroRule
{
    private bool m_firstCardExecuted, m_doSelfHarmWhenEndSpecialSkill, m_NalPassiveVoiceCallEnd;
    private float m_NalPassiveVoiceCallWaitTime;

    public override bool IsPayingForCard => Hero.IsSkillAttacking() && !m_firstCardExecuted;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_firstCardExecuted = false;
        // A special cut short by death must not leave its cost armed for a later EndSpecial.
        if (moment == Moment.Death) m_doSelfHarmWhenEndSpecialSkill = false;
    }

    /// <summary>She complains when her passive skill is suspended: once each time, and not too often.</summary>
    public override void AfterBuffs(ref int level)
    {
        if (!Control.Passive.IsAffectingPassiveSkill()) return;
        m_NalPassiveVoiceCallWaitTime = MathF.Max(0, m_NalPassiveVoiceCallWaitTime - KyGameTimer.Game.deltaTime);
        foreach (KyBattleObjectBuffDebuff entry in Hero.GetBuffDebuffList())
        {
            if (entry.SkillId != Control.PassiveSkillId) continue;
            // Rearms the voice; a suspension that outlasts the wait is still voiced once the wait
            // reaches 0.
            if (entry.IsEnable || Hero.IsHpZero()) m_NalPassiveVoiceCallEnd = false;
            else if (!m_NalPassiveVoiceCallEnd && m_NalPassiveVoiceCallWaitTime == 0)
            {
                m_NalPassiveVoiceCallEnd = true;
                m_NalPassiveVoiceCallWaitTime = entry.Param4;
                Control.SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
                return;
            }
        }
    }

    public override void CallForSpecial() => m_doSelfHarmWhenEndSpecialSkill = true;

    public override void EndSpecial()
    {
        // The minimum keeps a hero already at 0 from being raised to 1.
        if (m_doSelfHarmWhenEndSpecialSkill) Hero.SetHp(Math.Min(Hero.Hp, 1));
        m_doSelfHarmWhenEndSpecialSkill = false;
    }

    public override void StrikeWithCard()
    {
        if (Hero.GetBuffDebuffByEffectId(SKILL_USING_CARD_SELF_HARM) is not { } cost) return;
        if (cost.IsEnable && !m_firstCardExecuted)
        {
            float life = Hero.Hp;
            // Protection raises the cap: at 0.5, 11 life counts as 22, so the power is at most 21
            // even if the cost is 40.
            if (Hero.GetBuffDebuffByEffectId(SKILL_PROTECTED) is { } protection) life = MathF.Ceiling(life / (1 - protection.Param2));
            var harm = new AttackParam { owner = Hero, sender = Hero, attr2 = ATK_ATTR_2.DECREASE_HP };
            harm.SetAndFixOverflowPower(MathF.Min(MathF.Max(1, life - 1), MathF.Ceiling(cost.Param2 * Hero.MaxHp)));
            KyBattleController.NotifyAttack(Control, Hero, ref harm, null);
            Control.UpdateDamage();
        }
        // Set only after the hit, so IsPayingForCard can still hold while NotifyAttack runs.
        m_firstCardExecuted = true;
    }
}
