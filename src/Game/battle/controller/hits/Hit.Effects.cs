/*
 * Applies the effects of an attack to the hero it hits. ApplyEffects finds the skill behind the
 * attack once and hands the effects to ApplyEffect one by one. There buffs are removed first, then
 * the effect may change hit points or gauge and end, and otherwise it is given as a buff or debuff
 * and may put on a show. An effect can also call another skill row, whose effects take the same
 * path.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What each effect of an attack does to the hero that receives it.
internal partial struct Hit
{
    private const string FlashEffect = "fx_skill_flash00";

    private readonly void ApplyEffects()
    {
        // A target that is no hero takes no effects.
        if (m_hero == null || m_attack.GetParamNum() == 0) return;
        KySkillParamGrowth? skill = FindSkill();
        for (int i = 0; i < m_attack.GetParamNum(); i++) ApplyEffect(m_attack.GetSkillParameter(i), skill);
    }

    /// <summary>A hero without hit points still takes what concerns its next life.</summary>
    private readonly void ApplyEffectsOnFallen()
    {
        for (int i = 0; i < m_attack.GetParamNum(); i++)
        {
            // The remaining effects are dropped for a fallen hero, so it gets no new debuff and no
            // healing.
            if ((MASTER_CARD_ID)m_attack.GetSkillId(i) is SKILL_HERO_REBIRTH or SKILL_DEADWAIT_END or SKILL_HERO_MODE_CHANGE_NH_BK
                or SKILL_MODE_CHANGE_NH_SG or SKILL_MODE_CHANGE_NH_AS)
                ApplyEffect(m_attack.GetSkillParameter(i), FindSkill());
        }
    }

    private readonly void ApplyEffect(KySkillParamGrowth.Parameter effect, KySkillParamGrowth? skill)
    {
        var code = (MASTER_CARD_ID)effect.skillType;
        if (code == 0) return;
        // The result is not used: an effect that has removed buffs still goes through the steps
        // below and can be given as well.
        BuffRemoval.Apply(m_hero!, effect);
        // What changes life or gauge is done at once and leaves no buff behind.
        if (ApplyToLife(code, effect) || ApplyToGauge(code, effect)) return;
        switch (code)
        {
            case SKILL_MID_DAMAGE_MOVE_INVALID_DEBUFF or SKILL_UPPER_DAMAGE_MOVE_INVALID_DEBUFF:
                // The fourth value of the blow is the first value of the debuff, so one effect
                // describes both the reaction and the lock on movement.
                Give(skill, new KySkillParamGrowth.Parameter { skillType = (int)SKILL_MOVE_INVALID_DEBUFF, param1 = effect.param4 });
                break;
            // The conditions hold for their own line only. A stun without STUN_ENABLED, or a
            // freeze on a target that moves in frozen time, does nothing; otherwise both go on to
            // the default branch.
            case SKILL_STAN or SKILL_STUN_SUICIDE when !m_attack.HasAttr_2(ATK_ATTR_2.STUN_ENABLED):
            case SKILL_FREEZE when m_target.IsFreezeTimeBuff && !m_hero!.Rule.IsEndingFrozenTime:
                break;
            case SKILL_FLASH or SKILL_FLASH_SUICIDE:
                Give(skill, effect);
                // The debuff goes to the hero in any case, but the flash on the screen only to a
                // player who steers it by hand.
                if (KyBattleController.IsManualPlayer(m_hero))
                    KyBattleSkillFlashManager.Exec(effect.param1, FlashEffect, m_hero, code == SKILL_FLASH);
                break;
            case SKILL_VUVUDIRU_STUN:
                Give(skill, effect);
                if (m_attack.HasAttr_2(ATK_ATTR_2.VUVUDIRU_STUN_SUCCESS)
                    && AttackersPart<KyBattleSkillVuvudiruRocketHelper>() is var rocket && rocket != null)
                    rocket.SetSkillSuccess(true, m_hero!, m_attack.hit_pos);
                break;
            case SKILL_CALL_ANOTHER_RECORD:
                ApplyOtherRecord((int)effect.param1, skill);
                break;
            default:
                Give(skill, effect);
                Show(code, effect, skill);
                break;
        }
    }

    /// <returns>whether the effect is one of these</returns>
    private readonly bool ApplyToLife(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        switch (code)
        {
            case SKILL_LIFE_RATIO:
                // The first value is a share of the target's full hit points, not of those it has
                // left.
                HealShare(effect.param1);
                return true;
            case SKILL_RETURN or SKILL_RETURN_NO_HEAL:
                KyBattleController.SendHome(m_hero!);
                // Both codes send the hero home. Only SKILL_RETURN also restores it, and not if it
                // has fallen.
                if (code == SKILL_RETURN && m_target.Hp > 0) m_target.ResetDamage();
                return true;
            case SKILL_SUICIDE or SKILL_LARGE_SUICIDE or SKILL_UPPER_SUICIDE:
                // The price is paid by the attacker, not by the target: its full hit points.
                // Without an attacker the effect still counts as handled.
                if (m_attacker != null)
                    KyBattleController.SendCost(m_attacker, m_attacker.Hero.MaxHp, ATK_ATTR.SUICIDE, m_attack.GetSkillRecordId());
                return true;
            case SKILL_SELF_REMAINING_HP_DECREASE_RATE:
                // The cap of Hp - 1 keeps the hero alive. With 100 hit points, a rate of 0.3 costs
                // 30, and a rate of 1 costs 99.
                KyBattleController.SendCost(m_hero!, Math.Min(m_target.Hp - 1, m_target.Hp * effect.param2), ATK_ATTR.NONE,
                    m_attack.GetSkillRecordId());
                return true;
            case SKILL_DEADWAIT_END:
                m_hero!.SetDeadWait(false, AttackerId);
                return true;
            case SKILL_LIFE_FIX:
                // Sets hit points outright, past any defence, but does not raise a fallen hero.
                if (m_target.Hp > 0) m_target.SetHp(KyBattleUtility.FixOverflow(effect.param1));
                return true;
            default:
                return false;
        }
    }

    /// <inheritdoc cref="ApplyToLife"/>
    private readonly bool ApplyToGauge(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        KyBattlePlayer player = m_hero!.BattlePlayer;
        if (code is SKILL_ADD_SKILLPOW_ONCE or SKILL_ADD_SKILLPOW_FOR_ALCHEMY_ITEM) player.AddSkillGaugePercent(effect.param1);
        else if (code == SKILL_HS_GUAGE_DECREASE) player.AddSkillGaugePercent(-effect.param1);
        else if (code == SKILL_RESET_COOLING) player.m_cardDeckLink?.ResetCoolDowns();
        else return false;
        // Also reached when there is no deck to reset, so the effect is not then given as a buff.
        return true;
    }

    private readonly void HealShare(float share)
    {
        // Healing does not bring back a fallen hero.
        if (m_target.Hp < 1) return;
        int before = m_target.Hp;
        List<KyBattleObjectBuffDebuff>? giversBuffs = m_attacker != null ? m_attacker.Hero.GetBuffDebuffList() : null;
        AttackParam heal = m_attack with { attr = m_attack.attr | ATK_ATTR.HEAL };
        // The giver's buffs scale the healing, not the receiver's. A share of 0.2 of 5000 makes
        // 1000 before those buffs.
        heal.SetAndFixOverflowPower(KyBattleUtility.CalcBuffDebuffParam(share * m_target.MaxHp, giversBuffs,
            EBuffDebuffPotencyType.SkillHeal));
        Heal(heal);
        // Compared with the hit points from before, so healing a hero that is already full earns
        // no score.
        if (m_attacker != null && m_attack.HasAttr(ATK_ATTR.SKILL) && m_target.Hp > before)
            m_attacker.BattlePlayer.m_battlePlayerScore.AddCardHealCount(1);
    }

    private readonly void ApplyOtherRecord(int recordId, KySkillParamGrowth? skill)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(recordId) is not { } record) return;
        KySkillParamGrowth other = SkillCast.GrowLike(record, skill);
        // A call within the called row is skipped, because two rows that name each other would
        // never end. The new skill is passed on, so that what is given belongs to the called row
        // and not to the calling one.
        for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (other.GetSkillId(slot) != (int)SKILL_CALL_ANOTHER_RECORD) ApplyEffect(other.EffectAt(slot), other);
    }

    private readonly void Give(KySkillParamGrowth? skill, KySkillParamGrowth.Parameter effect) =>
        KyBattleUtility.GiveBuffDebuff(m_hero!, skill, effect, AttackerId, m_attack.GetSkillSourceType());

    /// <summary>The attacker's own skill with the attack's row, or else that row as it stands.</summary>
    private readonly KySkillParamGrowth? FindSkill()
    {
        int recordId = m_attack.GetSkillRecordId();
        // Id 0 means that the attack names no row, and buffs are then given without a skill.
        if (recordId == 0) return null;
        if (m_attacker != null)
        {
            KyBattleHeroReal status = m_attacker.BattlePlayer.m_battleHeroReal;
            KySkillParamGrowth? card = m_attacker.BattlePlayer.FindCard(m_attack.card_id)?.m_skillParamGrowth;
            // The attacker's own skills carry their level and growth, so they are tried before the
            // bare row. The card comes first, then special, passive and action.
            foreach (KySkillParamGrowth? own in (ReadOnlySpan<KySkillParamGrowth?>)
                [card, status.HeroSpecialParamGrowth, status.HeroPassiveParamGrowth, status.HeroActionParamGrowth])
            {
                if (own?.SkillParamLink?.id == recordId) return own;
            }
        }
        // Grown without a model, the row has the first level. An unknown id gives null.
        return KyMasterDataCardSkill.Instance.GetRecordById(recordId) is { } record ? SkillCast.GrowLike(record, null) : null;
    }

    private readonly T? AttackersPart<T>() where T : Component => m_attacker != null ? m_attacker.GetComponent<T>() : null;
}
