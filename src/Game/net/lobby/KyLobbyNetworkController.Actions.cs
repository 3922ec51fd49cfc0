/*
 * Turns what a hero does into one general UdpAction, told apart by its action id, and passes it to
 * SendUdpAction of this class. The number fields have no fixed meaning: p1 is an elapsed time in
 * one action, an attack rate in another and a speed in a third. Whoever changes what a method puts
 * into a field must change the handling of that action id on the receiving side as well.
 */
using battle;
using static battle.ACTION_ID;
using static Vandrix.KyLobbyNetworkUtility;

namespace Vandrix;

// What heroes do. Each action travels guaranteed, to all, in the name of the hero's user.
public static partial class KyLobbyNetworkController
{
    public static void SendActionLobbyMotion(int aUserId, int aMotionId, int aAttribute) =>
        SendUdpAction(CreateUdpAction(LOBBY_MOTION, aMotionId, aAttribute), aUserId);

    public static void SendActionLobbyN9SelfDestruct(int aUserId) => SendUdpAction(CreateUdpAction(TB_SELF_DESTRUCT), aUserId);

    public static void SendActionDashBegin(int aUserId, Vector3 aFrom, Vector3 aTo) =>
        SendUdpAction(CreateUdpAction(DASH_BEGIN, from: aFrom, to: aTo), aUserId);

    /// <summary>
    /// The user comes last here but first in many of its neighbours; both ids are plain ints, so
    /// the compiler does not notice a swap.
    /// </summary>
    public static void SendActionEndAttack(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId) =>
        SendUdpAction(CreateUdpAction(END_ATTACK, aTargetId, (int)aType, from: aFrom, to: aTo), aUserId);

    /// <summary>
    /// The sequence number travels in p2, a field that holds a speed in DASH_SKILLJUMP, so it goes
    /// out as a floating-point number.
    /// </summary>
    public static void SendActionEndHeroAction(Vector3 aFrom, Vector3 aTo, float totalElapsedTime, int aUserId, int skillSeqNo) =>
        SendUdpAction(CreateUdpAction(END_HERO_ACTION, from: aFrom, to: aTo, p1: totalElapsedTime, p2: skillSeqNo), aUserId);

    public static void SendActionRespawn(int aUserId) => SendUdpAction(CreateUdpAction(RESPAWN), aUserId);

    public static void SendActionSendSkillSync(int aUserId, int skillNumber, Vector3 position, Vector3 to, float attackRate,
        int attribute, int targetId, int targetType) =>
        SendUdpAction(
            CreateUdpAction(
                HERO_ACTION_SEND_SKILL, targetId, targetType, skillNumber, from: position, to: to, p1: attackRate, i1: attribute),
            aUserId);

    public static void SendActionSkillRangeExec(int aObjId, int aUserId) =>
        SendUdpAction(CreateUdpAction(SKILL_RANGE_EXEC, subId: aObjId), aUserId);

    public static void SendActionSendVuvudiruHA(
        int aUserId, int skillNumber, float skillScaleRate, int syncCounter, int targetId, int targetType) =>
        SendUdpAction(
            CreateUdpAction(GRAWTH_RANGE_BUFFDEBUFF_AREA, targetId, targetType, skillNumber, p1: skillScaleRate, i1: syncCounter),
            aUserId);

    public static void SendActionRevengeSendCounterHA(int aUserId, int skillNumber, float cumulatedDamage, int syncCounter,
        int targetId, int targetType) =>
        SendUdpAction(
            CreateUdpAction(REVENGE_COUNTER_CUMULATED_DAMAGE, targetId, targetType, skillNumber, p1: cumulatedDamage, i1: syncCounter),
            aUserId);

    /// <summary>
    /// From and to are taken by the two positions, so the speed is split over p1, p2 and p3 as X, Y
    /// and Z.
    /// </summary>
    public static void SendActionDashSkillJump(int aUserId, Vector3 aFrom, Vector3 aTo, Vector3 speed) =>
        SendUdpAction(
            CreateUdpAction(DASH_SKILLJUMP, from: aFrom, to: aTo, p1: speed.X, p2: speed.Y, p3: speed.Z), aUserId);

    /// <summary>
    /// Only the target position tells anything; from is a fixed zero, not the hero's place.
    /// </summary>
    public static void SendSkillMapAttack(int aUserId, Vector3 pos) =>
        SendUdpAction(CreateUdpAction(SPECIAL_MAPATTACK_FIRE, from: Vector3.Zero, to: pos), aUserId);
}
