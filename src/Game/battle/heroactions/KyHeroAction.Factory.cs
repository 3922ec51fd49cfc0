using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

public abstract partial class KyHeroAction
{
    /// <summary>An action for each slot of the hero's action row whose code names one.</summary>
    public static List<KyHeroAction> Create(KyBattleHeroControl parentHeroControl)
    {
        List<KyHeroAction> actions = [];
        KySkillParamGrowth growth = parentHeroControl.HeroReal.HeroActionParamGrowth;
        if (!growth.IsValid()) return actions;
        for (int index = 0; index < KyGameDefine.SKILL_TYPE_MAX; index++)
        {
            if (Construct(parentHeroControl, growth, index) is not { } action) continue;
            action.heroControl = parentHeroControl;
            action.ActionTypeNumber = index + 1;
            action.Initialize();
            actions.Add(action);
        }
        return actions;
    }

    private static KyHeroAction? Construct(KyBattleHeroControl owner, KySkillParamGrowth growth, int index)
    {
        KySkillParamGrowth.Parameter slot = growth.EffectAt(index);
        KyMasterDataCardSkillRecord record = growth.SkillParamLink!;
        float p1 = slot.param1, p2 = slot.param2, p3 = slot.param3, p4 = slot.param4;
        return (MASTER_CARD_ID)slot.skillType switch
        {
            AS_CONTINUE_HEAL => new KyHeroActionContinueHeal(interval: p1, healRatioMyself: p2, healRatioFriend: p3),
            AS_CONTINUE_GUARD => new KyHeroActionContinueGuard(damageRatio: p1),
            AS_END_BLITZ_ATTACK => new KyHeroActionEndBlitzAttack(attackRatio: p1, chargeTime: p2, force: p3, blitzRange: p4),
            AS_END_ATTACK => new KyHeroActionEndAttack(chargeTime: p2, force: p3, rangeForUi: p4, isLargeDamage: false),
            AS_END_RESPAWN => new KyHeroActionEndRespawn(record.id, chargeTime: p1, upSpeedSec: p2, upSpeedRate: p3),
            AS_END_SET_TIMER_UPPER_DAMAGE => new KyHeroActionEndSetupChainsaw(time: p1, chargeTime: p2, range: p3, force: p4),
            AS_END_THROW_ATTACK => new KyHeroActionEndThrowingAttack(chargeTime: p2, maxChargeTime: p3, force: p4),
            AS_END_ATTACK_WARP => new KyHeroActionEndAttackWarp(chargeTime: p2, force: p3, warpDelay: p4),
            AS_CONTINUE_LAND_EXPANSION => new KyHeroActionContinueLandExpansion(expansionRatio: p1),
            AS_CONTINUE_DAMAGE_AND_HEAL =>
                new KyHeroActionContinueDamageAndHeal(damageInterval: p1, damageRatio: p2, healInterval: p3, healRatio: p4, record.id),
            AS_CONTINUE_SILENT => new KyHeroActionContinueSilent(interval: p1, silentTime: p2, record.id),
            AS_END_BUFF_NEXT_ONCE => new KyHeroActionEndBuffNextOnce(chargeTime: p1),
            AS_END_ATTACK_PULL => new KyHeroActionEndAttackPull(chargeTime: p1, attackDelayTime: p2, pullDelayTime: p3, growth),
            AS_END_THROW_UPPER_DAMAGE => new KyHeroActionEndRangeUpperAttack(chargeTime: p2, maxChargeTime: p3, freezingTime: p4),
            AS_END_HEAL => new KyHeroActionEndHeal(chargeTime: p2, ratio: p1),
            AS_END_REMOVE_BUFF_DEBUFF => new KyHeroActionEndRemoveBuffDebuff(chargeTime: p4, effectId: p1, filterId: p2, skillId: p3),
            AS_END_SET_COMMON => new KyHeroActionEndSetupObject(chargeTime: p1),
            AS_END_SKILL_COMMON =>
                new KyHeroActionEndSkill(chargeTime: p1, areaRangeOverride: p2, areaParam2Override: p3, areaParam3Override: p4),
            AS_END_ATTACK_INVERSE_PULL =>
                new KyHeroActionEndAttackInversePull(chargeTime: p1, attackDelayTime: p2, pullDelayTime: p3, growth),
            AS_END_MOVE_ATTACK => new KyHeroActionEndMoveAttack(slot, growth.EffectAt(index + 1)),
            AS_END_JUMP_ATTACK =>
                new KyHeroActionEndJumpingAttack(chargeTime: p1, maxChargeTime: p2, angleOrHeight: p3, gravityOverride: p4),
            AS_END_BLITZ_ATTACK_PULL => new KyHeroActionEndBlitzAttackPull(attackRatio: p1, chargeTime: p2, force: p3, blitzRange: p4),
            AS_END_BLITZ_ATTACK_FINISH => new KyHeroActionEndBlitzAttackFinish(attackRatio: p1, force: p3, rangeScale: p4),
            AS_CONTINUE_GATLINGGUN => new KyHeroActionContinueGatlingGun(
                damageInterval: p2, record.area_param3, damageReductionMaxDistance: p3, damageReductionValue: p4),
            AS_END_BLITZ_ATTACK_TRANSPORT => new KyHeroActionEndBlitzAttackTransport(attackRatio: p1, chargeTime: p2, blitzRange: p4),
            AS_EAGLE_CONTROL => new KyHeroActionEagleControl(owner, growth),
            AS_CONTINUE_BUFF => new KyHeroActionContinueBuff(interval: p1, chargeTime: p2, selfBuffIndex: (int)p3, growth),
            AS_TELEPORT_ATTACK_PURSUE => new KyHeroActionTeleportAttackPursue(chargeTime: p1, keepTime: p2),
            AS_END_ATTACK_LARGE => new KyHeroActionEndAttack(chargeTime: p2, force: p3, rangeForUi: p4, isLargeDamage: true),
            AS_GROWTH_RANGE_BUFF_DEBUFF_AREA =>
                new KyHeroActionGrowthRangeBuffDebuffArea(chargeTime: p1, growthTime: p2, maxScale: p3, areaOutDestroyTime: p4),
            AS_CONTINUE_SKILLPOW_HEAL => new KyHeroActionContinueSkillPowAndHeal(interval: p1, skillPowAmount: p2, healRatio: p3),
            AS_END_MOVE => new KyHeroActionEndMove(slot),
            AS_3D_WIRE_GEAR => new KyHeroAction3DWireGear(growth),
            AS_END_ATTACK_UPPER_DAMAGE => new KyHeroActionEndAttackUpper(chargeTime: p2, forceUpper: p3, forceSide: p4),
            AS_TRUNK_CONTROL => new KyHeroActionTrunkControl(growth),
            AS_END_BUFF_ONCE => new KyHeroActionEndBuffOnce(chargeTime: p1),
            AS_CHARGE_SKILL_CHANGE => new KyHeroActionChargeChange(growth),
            AS_END_THROW_BUFF_DEBUFF => new KyHeroActionEndThrowBuffDebuff(growth),
            AS_REVENGE_COUNTER => new KyHeroActionRevengeCounter(owner),
            AS_REACT_COUNTER => new KyHeroActionReactCounter(growth),
            AS_AREA_BLITZ_TRANSPORT => new KyHeroActionAreaBlitzTransport(growth),
            AS_THREE_LEVEL_WARP_ATTACK => new KyHeroActionThreeLevelWarpAttack(growth),
            AS_CONTINUE_GERO_BEAM => new KyHeroActionContinueGeroBeam(growth),
            AS_END_THROW_TRANSPORT => new KyHeroActionEndThrowTransport(growth),
            AS_TWO_LEVEL_CHARGE_SHOT => new KyHeroActionTwoLevelShot(growth),
            AS_ALCHEMY_ITEM => new KyHeroActionAlchemyItem(growth),
            AS_TRUMP_SOLDIER => new KyHeroActionTrumpSoldier(growth, owner),
            AS_AREA_PULL_ATTACK => new KyHeroActionAreaPullAttack(growth),
            AS_MOVE_TO_WALL_SMOKE_PULL_ATTACK => new KyHeroActionMoveToWallSmokePullAttack(growth),
            AS_WARP_TO_RIDE_ON => new KyHeroActionWarpToRideOn(growth),
            AS_THREE_LEVEL_JUMP_ATTACK => new KyHeroActionThreeLevelJumpAttack(growth),
            AS_FUNNEL_CONTROL => new KyHeroActionFunnelControl(owner, growth),
            AS_CHARGE_LENGTH_CHANGE => new KyHeroActionChargeLengthChange(growth),
            AS_BLITZ_SURROUND_ATTACK => new KyHeroActionBlitzSurroundAttack(growth),
            _ => null,
        };
    }
}
