namespace datagram;

/// <summary>A sender keeps one header for a whole battle and stamps it for each datagram.</summary>
public sealed partial class Header
{
    /// <summary>The user id of the client that sent the datagram: a receiver's filters go by it.</summary>
    public int GetSender() => senderId != 0 ? senderId : userId;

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

    /// <summary>Addresses the next datagram: to a user or, with 0, to everyone; on behalf of a user or, with 0, of the sender.</summary>
    public void Stamp(int number, bool guaranteed, int to, int onBehalfOf, int host)
    {
        packetId = number;
        isGuarantee = guaranteed;
        toId = to;
        userId = onBehalfOf != 0 ? onBehalfOf : senderId;
        localHostId = host;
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
