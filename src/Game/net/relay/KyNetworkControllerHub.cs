/*
 * Lets skill and hero code send its actions without knowing whether it runs in a battle or in the
 * lobby. Every method asks KyBattleController.IsLobby at the moment of the call and hands its
 * arguments to KyLobbyNetworkController or KyNetworkController; nothing is stored, so a change of
 * place counts from the next call on. Land messages are the exception, because they have no lobby
 * side and are dropped there. The battle side needs its relay client to be set, the lobby side
 * does not go through it.
 */
using battle;

namespace Vandrix;

/// <summary>The senders of code that runs in battles and in the lobby: each call goes to the transport of the one that runs now.</summary>
public static class KyNetworkControllerHub
{
    /// <summary>Lands are the host's business: their messages go in this client's own name, and never into the lobby.</summary>
    public static void SendMltSyncLand(MltSyncLand aData, int aUserId)
    {
        // The 0 takes the place of the caller's id, so passing a hero's id has no effect on the
        // message.
        if (!KyBattleController.IsLobby()) KyNetworkController.SendMltSyncLand(aData, 0);
    }

    /// <inheritdoc cref="SendMltSyncLand"/>
    public static void SendMltLandAction(MltLandAction aData, int aUserId)
    {
        if (!KyBattleController.IsLobby()) KyNetworkController.SendMltLandAction(aData, 0);
    }

    /// <summary>
    /// The last three ints and skillNumber can be swapped without a compiler error, so both
    /// branches have to keep the same order as this signature.
    /// </summary>
    public static void SendActionSendSkillSync(int aUserId, int skillNumber, Vector3 position, Vector3 to, float attackRate,
        int attribute, int targetId, int targetType)
    {
        if (KyBattleController.IsLobby())
            KyLobbyNetworkController.SendActionSendSkillSync(aUserId, skillNumber, position, to, attackRate, attribute, targetId, targetType);
        else
            KyNetworkController.SendActionSendSkillSync(aUserId, skillNumber, position, to, attackRate, attribute, targetId, targetType);
    }

    /// <summary>
    /// aFrom and aTo have the same type, and both transports take the start first.
    /// </summary>
    public static void SendActionDashBegin(int aUserId, Vector3 aFrom, Vector3 aTo)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionDashBegin(aUserId, aFrom, aTo);
        else KyNetworkController.SendActionDashBegin(aUserId, aFrom, aTo);
    }

    /// <summary>
    /// Here the user id comes last, after the target and the two positions, while most of the
    /// action senders take it first.
    /// </summary>
    public static void SendActionEndAttack(TARGET_TYPE aType, int aTargetId, Vector3 aFrom, Vector3 aTo, int aUserId)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionEndAttack(aType, aTargetId, aFrom, aTo, aUserId);
        else KyNetworkController.SendActionEndAttack(aType, aTargetId, aFrom, aTo, aUserId);
    }

    /// <summary>
    /// The user id stands before skillSeqNo, and both are ints, so check the order when adding a
    /// call.
    /// </summary>
    public static void SendActionEndHeroAction(Vector3 aFrom, Vector3 aTo, float totalElapsedTime, int aUserId, int skillSeqNo)
    {
        if (KyBattleController.IsLobby())
            KyLobbyNetworkController.SendActionEndHeroAction(aFrom, aTo, totalElapsedTime, aUserId, skillSeqNo);
        else KyNetworkController.SendActionEndHeroAction(aFrom, aTo, totalElapsedTime, aUserId, skillSeqNo);
    }

    public static void SendActionRespawn(int aUserId)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionRespawn(aUserId);
        else KyNetworkController.SendActionRespawn(aUserId);
    }

    /// <summary>The hero's pod blows itself up.</summary>
    public static void SendActionSelfDestruct(int aUserId)
    {
        // The two transports use different method names for the same action, so a search for one
        // name finds only half of the path.
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionLobbyN9SelfDestruct(aUserId);
        else KyNetworkController.SendActionSync2BSelfDestruct(aUserId);
    }

    /// <summary>
    /// The object's id comes before the user's, the reverse of the order in the skill senders
    /// nearby.
    /// </summary>
    public static void SendActionSkillRangeExec(int aObjId, int aUserId)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionSkillRangeExec(aObjId, aUserId);
        else KyNetworkController.SendActionSkillRangeExec(aObjId, aUserId);
    }

    public static void SendActionSendVuvudiruHA(int aUserId, int skillNumber, float skillScaleRate, int syncCounter, int targetId, int targetType)
    {
        if (KyBattleController.IsLobby())
            KyLobbyNetworkController.SendActionSendVuvudiruHA(aUserId, skillNumber, skillScaleRate, syncCounter, targetId, targetType);
        else
            KyNetworkController.SendActionSendVuvudiruHA(aUserId, skillNumber, skillScaleRate, syncCounter, targetId, targetType);
    }

    public static void SendActionSendRevengeCounterHA(int aUserId, int skillNumber, float cumulatedDamage, int syncCounter,
        int targetId, int targetType)
    {
        // The lobby's method has its words in another order, RevengeSendCounterHA instead of
        // SendRevengeCounterHA, but takes the same arguments.
        if (KyBattleController.IsLobby())
            KyLobbyNetworkController.SendActionRevengeSendCounterHA(aUserId, skillNumber, cumulatedDamage, syncCounter, targetId, targetType);
        else
            KyNetworkController.SendActionSendRevengeCounterHA(aUserId, skillNumber, cumulatedDamage, syncCounter, targetId, targetType);
    }

    /// <summary>
    /// Three vectors follow each other here: start, end and speed. Only their position tells them
    /// apart.
    /// </summary>
    public static void SendActionDashSkillJump(int aUserId, Vector3 aFrom, Vector3 aTo, Vector3 speed)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendActionDashSkillJump(aUserId, aFrom, aTo, speed);
        else KyNetworkController.SendActionDashSkillJump(aUserId, aFrom, aTo, speed);
    }

    public static void SendSkillMapAttack(int aUserId, Vector3 pos)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendSkillMapAttack(aUserId, pos);
        else KyNetworkController.SendSkillMapAttack(aUserId, pos);
    }

    /// <summary>
    /// The message object goes on as it is, with the caller's user id kept, unlike in the land
    /// senders above. In a battle without a relay client this throws InvalidOperationException.
    /// </summary>
    public static void SendMltThrowAlchemyItem(MltThrowAlchemyItem aData, int aUserId)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendMltThrowAlchemyItem(aData, aUserId);
        else KyNetworkController.SendMltThrowAlchemyItem(aData, aUserId);
    }

    /// <summary>
    /// Chooses the transport for itself, so a throw and its animation take different paths if the
    /// lobby state changes between the two calls.
    /// </summary>
    public static void SendMltPlayThrowAnimation(MltPlayThrowAnimation aData, int aUserId)
    {
        if (KyBattleController.IsLobby()) KyLobbyNetworkController.SendMltPlayThrowAnimation(aData, aUserId);
        else KyNetworkController.SendMltPlayThrowAnimation(aData, aUserId);
    }
}
