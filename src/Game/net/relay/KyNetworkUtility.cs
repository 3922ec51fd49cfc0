namespace Vandrix;

/// <summary>Converts the game's values to the records of a battle's datagrams.</summary>
public static class KyNetworkUtility
{
    public static structure.BattleRoomPlayer ConvertPlayerToBattleRoomPlayer(structure.Player aPlayer, bool aIsAi, int aHostId) => new()
    {
        index = aPlayer.playerIndex,
        userId = aPlayer.user!.userId,
        groupId = aPlayer.groupId,
        battlePoint = aPlayer.user.battlePoint,
        isAI = aIsAi,
        status = structure.BattlePlayerStatus.ONLINE,
        localHostId = aHostId,
    };

    public static structure.BattleRoomAudience ConvertProfileToBattleRoomAudience(structure.Profile aProfile) =>
        new() { userId = aProfile.userId, status = structure.BattlePlayerStatus.ONLINE };
}
