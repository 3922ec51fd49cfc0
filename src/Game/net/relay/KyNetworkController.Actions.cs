/*
 * Turns what a hero does into a network message: each method packs its arguments with
 * CreateMltAction under one ACTION_ID and gives the result to SendMltAction with the user it is
 * sent for. The messages have general places for numbers and positions, and the action id decides
 * what a number in them means. Number and type of the arguments choose the overload of
 * CreateMltAction, so fillers such as 0 and Vector3.Zero matter. Changing the order of arguments
 * changes what the receiver reads, mostly without a compile error.
 */
using battle;
using static battle.ACTION_ID;
using static Vandrix.KyNetworkUtility;

namespace Vandrix;

// What heroes do. Each action travels guaranteed, to all, in the name of the hero's user.
public static partial class KyNetworkController
{
    /// <summary>
    /// The target's generate count goes in the number ahead of the positions; SendActionEndAttack
    /// has no such number and so uses a shorter overload.
    /// </summary>
    public static void SendActionBeginAttack(
        TARGET_TYPE aType, int aTargetId, int aTargetGenerateCount, Vector3 aFrom, Vector3 aTo, int aUserId) =>
        SendMltAction(CreateMltAction(aType, aTargetId, BEGIN_ATTACK, aTargetGenerateCount, aFrom, aTo), aUserId);

    public static void SendActionEndAttack(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId) =>
        SendMltAction(CreateMltAction(aType, aTargetId, END_ATTACK, aFrom, aTo), aUserId);

    /// <summary>
    /// The slot id takes the place ahead of the positions where SendActionBeginAttack puts the
    /// generate count, so that number can only be read together with the action id.
    /// </summary>
    public static void SendActionSkillAttack(int aSlotId, TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId,
        float remoteParam1, float syncedParameter, int skillCount) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SKILL_ATTACK, aSlotId, aFrom, aTo, remoteParam1, syncedParameter, skillCount), aUserId);

    /// <summary>
    /// The two counts lie on either side of the positions, and two zeros fill the rest: counts 2
    /// and 5 travel as 2, aFrom, aTo, 5, 0, 0. Both are ints, so swapping them would compile.
    /// </summary>
    public static void SendActionDashAttack(TARGET_TYPE aType, int aTargetId, int aTargetGenerateCount, int aDashAttackGenerateCount,
        Vector3 aFrom, Vector3 aTo, int aUserId) =>
        SendMltAction(CreateMltAction(aType, aTargetId, DASH_ATTACK, aTargetGenerateCount, aFrom, aTo, aDashAttackGenerateCount, 0, 0), aUserId);

    /// <summary>
    /// Same layout as SendActionDashAttack; only the action id tells the two apart.
    /// </summary>
    public static void SendActionSpecialDashAttack(TARGET_TYPE aType, int aTargetId, int aTargetGenerateCount,
        int aDashAttackGenerateCount, Vector3 aFrom, Vector3 aTo, int aUserId) =>
        SendMltAction(CreateMltAction(
            aType, aTargetId, SPECIAL_DASH_ATTACK, aTargetGenerateCount, aFrom, aTo, aDashAttackGenerateCount, 0, 0), aUserId);

    /// <summary>
    /// Has no number ahead of the positions, unlike SendActionSkillAttack: both parameters follow
    /// them.
    /// </summary>
    public static void SendActionSpecialAttack(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId,
        float remoteParam1, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_ATTACK, aFrom, aTo, remoteParam1, syncedParameter), aUserId);

    /// <summary>
    /// The sequence number goes where SendActionSpecialAttack puts remoteParam1. The fire and air
    /// drop methods below share this layout, so a change to it concerns them all.
    /// </summary>
    public static void SendActionSkillLayerReTarget(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId,
        int skillSequenceNo, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_LA_RETARGET, aFrom, aTo, skillSequenceNo, syncedParameter), aUserId);

    public static void SendActionSkillLayerFire(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId,
        int skillSequenceNo, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_LA_FIRE, aFrom, aTo, skillSequenceNo, syncedParameter), aUserId);

    /// <summary>
    /// Start, cancel and complete carry the same fields; the action id alone says which step is
    /// meant.
    /// </summary>
    public static void SendActionSpecialVezodidaAirDropGetStart(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo,
        int aUserId, int skillSequenceNo, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_VEZODIDA_AIRDROP_GET_BZ_START, aFrom, aTo, skillSequenceNo,
            syncedParameter), aUserId);

    public static void SendActionSpecialVezodidaAirDropGetCancel(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo,
        int aUserId, int skillSequenceNo, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_VEZODIDA_AIRDROP_GET_BZ_CANCEL, aFrom, aTo, skillSequenceNo,
            syncedParameter), aUserId);

    public static void SendActionSpecialVezodidaAirDropGetComplete(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo,
        int aUserId, int skillSequenceNo, float syncedParameter) =>
        SendMltAction(CreateMltAction(aType, aTargetId, SPECIAL_VEZODIDA_AIRDROP_GET_BZ_COMPLETE, aFrom, aTo, skillSequenceNo,
            syncedParameter), aUserId);

    /// <summary>
    /// Laid out like a dash attack, with power in place of the second count, then attr, and one 0
    /// as filler.
    /// </summary>
    public static void SendActionForceAttack(TARGET_TYPE aType, int aTargetId, int aTargetGenerateCount, Vector3 aFrom, Vector3 aTo,
        int aUserId, int power, int attr) =>
        SendMltAction(CreateMltAction(aType, aTargetId, FORCE_ATTACK, aTargetGenerateCount, aFrom, aTo, power, attr, 0), aUserId);

    /// <summary>
    /// Carries neither target nor position: the receiver learns only the action and the user it is
    /// sent for.
    /// </summary>
    public static void SendActionDashDamage(int aUserId) => SendMltAction(CreateMltAction(DASH_DAMAGE), aUserId);
    public static void SendActionLargeDamage(int aUserId) => SendMltAction(CreateMltAction(LARGE_DAMAGE), aUserId);
    public static void SendActionMidDamage(int aUserId) => SendMltAction(CreateMltAction(MID_DAMAGE), aUserId);
    public static void SendActionRespawn(int aUserId) => SendMltAction(CreateMltAction(RESPAWN), aUserId);
    /// <summary>
    /// The slot is the message's one number, a place that other actions use for a count or an
    /// object's id.
    /// </summary>
    public static void SendActionEquipCard(int aSlotNo, int aUserId) => SendMltAction(CreateMltAction(EQUIP_CARD, aSlotNo), aUserId);
    public static void SendActionTaunt(int aUserId) => SendMltAction(CreateMltAction(TAUNT), aUserId);
    public static void SendActionBackStep(int aUserId) => SendMltAction(CreateMltAction(BACK_STEP), aUserId);

    /// <summary>
    /// The last 0 is a filler. Without it the call would take the two-number form in which
    /// SendActionSyncVuvudiruHSTarget sends a target's id and type.
    /// </summary>
    public static void SendActionCapturingLand(int aLandId, int aUserId, int aLandGuardingCount) =>
        SendMltAction(CreateMltAction(CAPTURE_LAND, aLandId, aLandGuardingCount, 0), aUserId);

    /// <summary>
    /// From here on the user mostly comes first in the signature, not last. Ids are plain ints, so
    /// a mixed-up call compiles.
    /// </summary>
    public static void SendActionDashBegin(int aUserId, Vector3 aFrom, Vector3 aTo) =>
        SendMltAction(CreateMltAction(DASH_BEGIN, aFrom, aTo), aUserId);

    /// <summary>
    /// The user stands between the elapsed time and the sequence number in the signature only; in
    /// the message these two are neighbours.
    /// </summary>
    public static void SendActionEndHeroAction(Vector3 aFrom, Vector3 aTo, float totalElapsedTime, int aUserId, int skillSeqNo) =>
        SendMltAction(CreateMltAction(END_HERO_ACTION, aFrom, aTo, totalElapsedTime, skillSeqNo), aUserId);

    public static void SendActionRespawnState(int aUserId) => SendMltAction(CreateMltAction(RESPAWN_STATE), aUserId);

    /// <summary>
    /// The target closes the message as id, then type, both ints; the attacks above open with type,
    /// then id.
    /// </summary>
    public static void SendActionSendSkillSync(int aUserId, int skillNumber, Vector3 position, Vector3 to, float attackRate,
        int attribute, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(HERO_ACTION_SEND_SKILL, skillNumber, position, to, attackRate, attribute, targetId, targetType), aUserId);

    /// <summary>
    /// The speed travels as three separate numbers after the positions: (1, 0, 2) becomes 1, 0, 2.
    /// </summary>
    public static void SendActionDashSkillJump(int aUserId, Vector3 aFrom, Vector3 aTo, Vector3 speed) =>
        SendMltAction(CreateMltAction(DASH_SKILLJUMP, aFrom, aTo, speed.X, speed.Y, speed.Z), aUserId);

    public static void SendActionSyncVuvudiruHSTarget(int aUserId, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(VUVUDIRU_TARGET, targetId, targetType), aUserId);

    /// <summary>
    /// Skill number, one float, a counter, then target id and type: the teleport, revenge counter
    /// and object methods below fill this same layout.
    /// </summary>
    public static void SendActionSendVuvudiruHA(
        int aUserId, int skillNumber, float skillScaleRate, int syncCounter, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(GRAWTH_RANGE_BUFFDEBUFF_AREA, skillNumber, skillScaleRate, syncCounter, targetId, targetType), aUserId);

    /// <summary>
    /// 0f fills the float's place, and the count moves ahead of the target: skill 12, target 7,
    /// type 1, count 3 travel as 12, 0, 3, 7, 1.
    /// </summary>
    public static void SendActionSendTeleportAttackTargetSync(int aUserId, int skillNumber, int targetId, int targetType, int targetCount) =>
        SendMltAction(CreateMltAction(TELEPORT_ATTACK_ACTION_TARGET, skillNumber, 0f, targetCount, targetId, targetType), aUserId);

    public static void SendActionDamageFieldStart(int aUserId, int damageFieldCount) =>
        SendMltAction(CreateMltAction(SPECIAL_DAMAGE_FIELD_START, damageFieldCount), aUserId);

    public static void SendActionDamageFieldEnd(int aUserId, int damageFieldCount) =>
        SendMltAction(CreateMltAction(SPECIAL_DAMAGE_FIELD_END, damageFieldCount), aUserId);

    /// <summary>
    /// Differs from SendActionVuzirHSHost only in the action id, so the caller must choose the
    /// method that fits its role.
    /// </summary>
    public static void SendActionVuzirHSLocal(int aUserId, int skillNumber, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(SPECIAL_VUZIR_LANDSIZE_CHANGE_LOCAL, skillNumber, targetId, targetType), aUserId);

    public static void SendActionVuzirHSHost(int aUserId, int skillNumber, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(SPECIAL_VUZIR_LANDSIZE_CHANGE_HOST, skillNumber, targetId, targetType), aUserId);

    /// <summary>
    /// The damage takes the float that SendActionSendVuvudiruHA uses for a scale rate.
    /// </summary>
    public static void SendActionSendRevengeCounterHA(int aUserId, int skillNumber, float cumulatedDamage, int syncCounter,
        int targetId, int targetType) =>
        SendMltAction(CreateMltAction(
            REVENGE_COUNTER_CUMULATED_DAMAGE, skillNumber, cumulatedDamage, syncCounter, targetId, targetType), aUserId);

    /// <summary>
    /// Vector3.Zero fills the first position, so that pos arrives where other actions have their
    /// aTo.
    /// </summary>
    public static void SendSkillMapAttack(int aUserId, Vector3 pos) =>
        SendMltAction(CreateMltAction(SPECIAL_MAPATTACK_FIRE, Vector3.Zero, pos), aUserId);

    public static void SendActionSyncDizizouHSExplode(int aUserId, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(DIZIZOU_MINEBOMB_EXPLODE, targetId, targetType), aUserId);

    /// <summary>
    /// The skill type moves to the front, ahead of the positions: skill 12, attr 3, index 1, type
    /// 2, attacker 7 travel as 2, from, to, gameTime, 12, 3, 1, 7.
    /// </summary>
    public static void SendActionSendTeleportAttackTargetSyncFromRemote(int aUserId, Vector3 from, Vector3 to, float gameTime,
        int skillId, int attr, int skillIndex, int skillType, int attackerId) =>
        SendMltAction(CreateMltAction(TELEPORT_ATTACK_ACTION_TARGET_FROM_REMOTE, skillType, from, to, gameTime, skillId, attr,
            skillIndex, attackerId), aUserId);

    /// <summary>
    /// Three floats, then five ints, without positions. Within each group the compiler notices no
    /// swap, so the order must be kept by hand.
    /// </summary>
    public static void SendActionStealAttack(int aUserId, float calculatedDamage, float damagerCurrentValue, float stealRatio,
        int generateCount, int skillType, int aAttr, int targetId, int targetType) =>
        SendMltAction(CreateMltAction(SKILL_STEAL_ATTACK, calculatedDamage, damagerCurrentValue, stealRatio, generateCount, skillType,
            aAttr, targetId, targetType), aUserId);

    /// <summary>
    /// The card slot, last in the signature, goes first in the message; the object's start follows
    /// the positions as three numbers, and two zeros fill the rest.
    /// </summary>
    public static void SendActionSyncDizizouSetSkill(int aUserId, Vector3 from, Vector3 to, float objInitX, float objInitY,
        float objInitZ, int cardSlot) =>
        SendMltAction(CreateMltAction(DIZIZOU_SET_SKILL, cardSlot, from, to, objInitX, objInitY, objInitZ, 0, 0), aUserId);

    public static void SendActionSync2BSelfDestruct(int aUserId) => SendMltAction(CreateMltAction(TB_SELF_DESTRUCT), aUserId);

    /// <summary>
    /// The object's id is the only number sent, as in SendActionSkillRangeDestroyByGroundLost; the
    /// action id says what became of the object.
    /// </summary>
    public static void SendActionSkillRangeExec(int aObjId, int aUserId) =>
        SendMltAction(CreateMltAction(SKILL_RANGE_EXEC, aObjId), aUserId);

    public static void SendActionSkillRangeDestroyByGroundLost(int aObjId, int aUserId) =>
        SendMltAction(CreateMltAction(SKILL_RANGE_DESTROYBYGROUNDLOST, aObjId), aUserId);

    /// <summary>The target of this and the next message holds the detected user in place of a type.</summary>
    public static void SendActionObjectActivate(int aUserId, int skillId, int objectId, int targetObjectId) =>
        SendMltAction(CreateMltAction(OBJECT_ACTIVATE, skillId, 0f, 0, objectId, targetObjectId), aUserId);

    /// <summary>
    /// Skill 12, object 40 and target 7 travel as 12, 0, 0, 40, 7. The last number stands where
    /// other actions have a target type, so it must not be read as one.
    /// </summary>
    public static void SendActionObjectDeactivate(int aUserId, int skillId, int objectId, int targetObjectId) =>
        SendMltAction(CreateMltAction(OBJECT_DEACTIVATE, skillId, 0f, 0, objectId, targetObjectId), aUserId);
}
