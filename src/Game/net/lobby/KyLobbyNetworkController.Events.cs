using lobbybattle;

namespace Vandrix;

// An event for each message, raised on the main thread. The number in front of a message is the user on whose behalf it was sent.
public static partial class KyLobbyNetworkController
{
    public static event Action<int, UdpChangeHost>? UdpChangeHostCallback;
    public static event Action<int, UdpGameLost>? UdpGameLostCallback;
    public static event Action<int, UdpNotJoined>? UdpNotJoinedCallback;
    public static event Action<int, UdpReqJoinChatRoom>? UdpReqJoinChatRoomCallback;
    public static event Action<int, UdpResJoinChatRoom>? UdpResJoinChatRoomCallback;
    public static event Action<int, UdpHeartbeat>? UdpHeartbeatCallback;
    public static event Action<int, UdpReceived>? UdpReceivedCallback;
    public static event Action<int, UdpMltSyncHero>? UdpMltSyncHeroCallback;
    public static event Action<int, UdpMltCreateSkillObject>? UdpMltCreateSkillObjectCallback;
    public static event Action<int, UdpMltSyncSkillObject>? UdpMltSyncSkillObjectCallback;
    public static event Action<int, UdpMltSyncMovableObject>? UdpMltSyncMovableObjectCallback;
    public static event Action<int, UdpMltSyncLand>? UdpMltSyncLandCallback;
    public static event Action<int, UdpMltThrowAlchemyItem>? UdpMltThrowAlchemyItemCallback;
    public static event Action<int, UdpMltPlayThrowAnimation>? UdpMltPlayThrowAnimationCallback;
    public static event Action<int, UdpReqLoginGame>? UdpReqLoginGameCallback;
    public static event Action<int, UdpResLoginGame>? UdpResLoginGameCallback;
    public static event Action<int, UdpReqFindHost>? UdpReqFindHostCallback;
    public static event Action<int, UdpResFindHost>? UdpResFindHostCallback;
    public static event Action<int, UdpPshAddPlayer>? UdpPshAddPlayerCallback;
    public static event Action<int, UdpPshRemovePlayer>? UdpPshRemovePlayerCallback;
    public static event Action<int, UdpReqP2PJoinChatRoom>? UdpReqP2PJoinChatRoomCallback;
    public static event Action<int, UdpResP2PJoinChatRoom>? UdpResP2PJoinChatRoomCallback;
    public static event Action<int, UdpAction>? UdpActionCallback;

    /// <summary>Of a datagram with several messages only the first counts.</summary>
    public static void onReceivePacket(lobbydatagram.LbyGame aPacket)
    {
        if (aPacket is not { header.userId: var userId, data: { } data }) return;
        if (data.udpChangeHost is { } udpChangeHost) UdpChangeHostCallback?.Invoke(userId, udpChangeHost);
        else if (data.udpGameLost is { } udpGameLost) UdpGameLostCallback?.Invoke(userId, udpGameLost);
        else if (data.udpNotJoined is { } udpNotJoined) UdpNotJoinedCallback?.Invoke(userId, udpNotJoined);
        else if (data.udpReqJoinChatRoom is { } udpReqJoinChatRoom) UdpReqJoinChatRoomCallback?.Invoke(userId, udpReqJoinChatRoom);
        else if (data.udpResJoinChatRoom is { } udpResJoinChatRoom) UdpResJoinChatRoomCallback?.Invoke(userId, udpResJoinChatRoom);
        else if (data.udpHeartbeat is { } udpHeartbeat) UdpHeartbeatCallback?.Invoke(userId, udpHeartbeat);
        else if (data.udpReceived is { } udpReceived) UdpReceivedCallback?.Invoke(userId, udpReceived);
        else if (data.udpMltSyncHero is { } udpMltSyncHero) UdpMltSyncHeroCallback?.Invoke(userId, udpMltSyncHero);
        else if (data.udpMltCreateSkillObject is { } udpMltCreateSkillObject) UdpMltCreateSkillObjectCallback?.Invoke(userId, udpMltCreateSkillObject);
        else if (data.udpMltSyncSkillObject is { } udpMltSyncSkillObject) UdpMltSyncSkillObjectCallback?.Invoke(userId, udpMltSyncSkillObject);
        else if (data.udpMltSyncMovableObject is { } udpMltSyncMovableObject) UdpMltSyncMovableObjectCallback?.Invoke(userId, udpMltSyncMovableObject);
        else if (data.udpMltSyncLand is { } udpMltSyncLand) UdpMltSyncLandCallback?.Invoke(userId, udpMltSyncLand);
        else if (data.udpMltThrowAlchemyItem is { } udpMltThrowAlchemyItem) UdpMltThrowAlchemyItemCallback?.Invoke(userId, udpMltThrowAlchemyItem);
        else if (data.udpMltPlayThrowAnimation is { } udpMltPlayThrowAnimation) UdpMltPlayThrowAnimationCallback?.Invoke(userId, udpMltPlayThrowAnimation);
        else if (data.udpReqLoginGame is { } udpReqLoginGame) UdpReqLoginGameCallback?.Invoke(userId, udpReqLoginGame);
        else if (data.udpResLoginGame is { } udpResLoginGame) UdpResLoginGameCallback?.Invoke(userId, udpResLoginGame);
        else if (data.udpReqFindHost is { } udpReqFindHost) UdpReqFindHostCallback?.Invoke(userId, udpReqFindHost);
        else if (data.udpResFindHost is { } udpResFindHost) UdpResFindHostCallback?.Invoke(userId, udpResFindHost);
        else if (data.udpPshAddPlayer is { } udpPshAddPlayer) UdpPshAddPlayerCallback?.Invoke(userId, udpPshAddPlayer);
        else if (data.udpPshRemovePlayer is { } udpPshRemovePlayer) UdpPshRemovePlayerCallback?.Invoke(userId, udpPshRemovePlayer);
        else if (data.udpReqP2PJoinChatRoom is { } udpReqP2PJoinChatRoom) UdpReqP2PJoinChatRoomCallback?.Invoke(userId, udpReqP2PJoinChatRoom);
        else if (data.udpResP2PJoinChatRoom is { } udpResP2PJoinChatRoom) UdpResP2PJoinChatRoomCallback?.Invoke(userId, udpResP2PJoinChatRoom);
        else if (data.udpAction is { } udpAction) UdpActionCallback?.Invoke(userId, udpAction);
    }
}
