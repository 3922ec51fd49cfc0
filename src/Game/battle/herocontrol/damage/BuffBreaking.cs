/*
 * Rewrites a buff-breaking attack once it is known whether it broke anything. HeroBlows calls
 * ReplaceDestroyBuffSkill on the owner's client before it works out the damage, so the new power
 * and effects go into that calculation. A success at most swaps the power. A failure takes the
 * attack's own failure power if it has one; otherwise the breaking effects become plain blows,
 * with values from a replacement row, or the attack comes to nothing.
 */
using System.Runtime.InteropServices;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>What becomes of a blow that is made to break buffs, by whether it has found one.</summary>
internal static class BuffBreaking
{
    public static void ReplaceDestroyBuffSkill(KyBattleHeroControl struck, ref AttackParam param, bool isSuccess)
    {
        if (isSuccess)
        {
            // A success power below 1 counts as not given, and the attack keeps the power it came
            // with.
            if (param.powerSuccess >= 1) param.power = param.powerSuccess;
            return;
        }
        if (!param.HasParam()) return;
        var recordId = (MASTER_CARD_ID)param.GetSkillRecordId();
        // Without its replacement row the attack stays wholly unchanged, even if it has a failure
        // power.
        if (KyMasterDataAll.GetById(ReplacementRowOf(recordId)) is not { } replacement) return;
        // The attack's own failure power goes before the row; the effects are then left as they
        // are.
        if (param.powerFailure >= 1)
        {
            param.power = param.powerFailure;
            return;
        }
        // An attack without a breaking effect is no concern of the steps below and keeps its power
        // and effects.
        if (!IsBreaking(ref param)) return;

        // A blow at everybody on the stage comes to nothing where there is nothing to break.
        KyMasterDataCardSkillRecord? record = KyMasterDataCardSkill.Instance.GetRecordById((int)recordId);
        bool reachesAll = (MASTER_HERO_ID?)record?.area_shape is MASTER_HERO_ID.AREA_ALL or MASTER_HERO_ID.AREA_ENEMY_TEAM;
        if (reachesAll && recordId != SP_SKILL38)
        {
            param.power = 0;
            // PlayDamageAndEffect shows nothing for a blow without power, so the hit is played
            // here. It must come before the effects are dropped, since PlayHit reads them to see
            // whether the blow is guarded.
            if (record!.file_hit.Length > 0) struck.Blows.PlayHit(ref param, struck.Transform.Position, isDash: false, isWeak: false);
            param.param = null;
            return;
        }
        // SP_SKILL69 keeps its power; below, too, it only trades the kind of each breaking effect.
        if (recordId != SP_SKILL69) param.power = CalcReplacementPower(ref param, replacement, record);
        ReplaceEffects(ref param, replacement);
    }

    private static string ReplacementRowOf(MASTER_CARD_ID recordId) => recordId switch
    {
        SP_SKILL38 => vdx_Param_All_ID.DESTROY_BUFF_SKILL_REPLACEMENT_AQUA,
        HR_ACTION49 => vdx_Param_All_ID.DESTROY_BUFF_SKILL_REPLACEMENT_VARERI,
        _ => vdx_Param_All_ID.DESTROY_BUFF_SKILL_REPLACEMENT,
    };

    private static bool IsBreaking(ref AttackParam attack)
    {
        for (int i = 0; i < attack.GetParamNum(); i++)
            if (PlainBlowFor((MASTER_CARD_ID)attack.GetSkillId(i)) is not null) return true;
        return false;
    }

    /// <summary>Gives the attack effects of its own: the others whom it strikes may still have something to break.</summary>
    private static void ReplaceEffects(ref AttackParam attack, KyMasterDataAllRecord replacement)
    {
        List<float> effects = [.. attack.param!];
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            if (PlainBlowFor((MASTER_CARD_ID)attack.GetSkillId(i)) is not { } plain) continue;
            // The span is a window on the list's own storage, so writing to it changes the list,
            // which must not grow meanwhile. Effect i begins at i * ValuesPerEffect.
            Span<float> values = CollectionsMarshal.AsSpan(effects).Slice(i * EffectList.ValuesPerEffect, EffectList.ValuesPerEffect);
            if (attack.GetSkillRecordId() == (int)SP_SKILL69)
            {
                // Only the effect's id and its last value change; the values between them stay
                // those of the card. The other attacks take the whole row instead.
                values[0] = (int)plain;
                values[^1] = 0;
            }
            else for (int v = 0; v < values.Length; v++) values[v] = replacement.GetParamByIndex(v);
        }
        attack.param = effects;
    }

    /// <summary>
    /// Null marks an effect that breaks no buffs, so this table also serves as the test for
    /// breaking effects.
    /// </summary>
    private static MASTER_CARD_ID? PlainBlowFor(MASTER_CARD_ID effect) => effect switch
    {
        SKILL_DESTROY_BUFF_DAMAGE => SKILL_DAMAGE,
        SKILL_DESTROY_BUFF_LARGE_DAMAGE => SKILL_LARGE_DAMAGE,
        SKILL_DESTROY_BUFF_UPPER_DAMAGE => SKILL_UPPER_DAMAGE,
        SKILL_DESTROY_BUFF_MID_DAMAGE => SKILL_MID_DAMAGE,
        _ => null,
    };

    private static int CalcReplacementPower(ref AttackParam attack, KyMasterDataAllRecord row, KyMasterDataCardSkillRecord? record)
    {
        // Only a hero has the player and the buffs that the calculation needs; a blow from
        // anything else is left with no power.
        if (attack.sender is not KyBattleHero sender) return 0;
        KyBattlePlayer? player = KyBattlePlayerManager.GetBattlePlayerByUserId(sender.m_Id);
        float power = KyBattleUtility.CalculateAttackPower(player, (int)row.param1, row.param2, row.param3, row.param4, row.param5, 1);
        // The sender's buffs work on the base power from the row, so a strengthened attacker also
        // strikes harder with the replacement. The clamp comes last, when nothing can raise the
        // value any more.
        power = KyBattleUtility.CalcBuffDebuffParam(power, sender.GetBuffDebuffList(), SkillPotency.OfStrikes, attack.attr, record);
        return KyBattleUtility.ClampToMaxInt(power);
    }
}
