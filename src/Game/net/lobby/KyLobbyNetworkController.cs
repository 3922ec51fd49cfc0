using battle;

namespace Vandrix;

/// <summary>What the game sees of the lobby's relay client.</summary>
public static class KyLobbyNetworkController
{
    public static void SendActionSendSkillSync(int aUserId, int skillNumber, Vector3 position, Vector3 to, float attackRate,
        int attribute, int targetId, int targetType) =>
        throw new NotSupportedException();

    public static void SendActionSkillRangeExec(int aObjId, int aUserId) => throw new NotSupportedException();

    public static void SendActionSendVuvudiruHA(int aUserId, int skillNumber, float skillScaleRate, int syncCounter, int targetId,
        int targetType) =>
        throw new NotSupportedException();

    public static void SendActionRevengeSendCounterHA(int aUserId, int skillNumber, float cumulatedDamage, int syncCounter,
        int targetId, int targetType) =>
        throw new NotSupportedException();

    public static void SendActionDashSkillJump(int aUserId, Vector3 aFrom, Vector3 aTo, Vector3 speed) =>
        throw new NotSupportedException();

    public static void SendSkillMapAttack(int aUserId, Vector3 pos) => throw new NotSupportedException();
    public static void SendMltThrowAlchemyItem(MltThrowAlchemyItem aData, int aUserId) => throw new NotSupportedException();
    public static void SendMltPlayThrowAnimation(MltPlayThrowAnimation aData, int aUserId) => throw new NotSupportedException();
    public static bool IsHostUser() => throw new NotSupportedException();
}
