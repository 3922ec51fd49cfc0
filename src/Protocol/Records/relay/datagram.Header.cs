using Protocol;

namespace datagram;

/// <summary>A sender keeps one for a whole battle.</summary>
public sealed partial class Header : IDatagramHeader
{
    public string GetRoom() => battleId;

    /// <summary>Prepares the header for a battle that is played or watched live.</summary>
    public void Begin(string battle, common.BattleType type, int serverId, int ownId)
    {
        Begin(battle, type);
        battleServerId = serverId;
        senderId = userId = ownId;
    }

    /// <summary>Prepares the header for a recorded battle.</summary>
    public void Begin(string battle, common.BattleType type)
    {
        battleId = battle;
        battleType = type;
        isCustomBattle = type == common.BattleType.BATTLE_TYPE_CUSTOM;
    }

    /// <summary>The header with which a recorded datagram reaches the receivers again.</summary>
    public Header Replay(structure.BattleReplayHeader recorded) => new()
    {
        battleId = battleId,
        battleType = battleType,
        isCustomBattle = isCustomBattle,
        unixTimeStamp = recorded.timeDiff,
        userId = recorded.userId,
        packetId = recorded.packetId,
        toId = recorded.toId,
        isGuarantee = recorded.isGuarantee,
        senderId = recorded.senderId,
    };

    /// <summary>Ends the battle. The sender's state, host and server stay until the next one begins.</summary>
    public void Close()
    {
        Begin("", common.BattleType.BATTLE_TYPE_RANKING);
        isGuarantee = false;
        packetId = toId = senderId = userId = 0;
        unixTimeStamp = 0;
    }
}
