/*
 * Hands a received lounge datagram to whoever listens for its kind of message. ReceivePacket
 * unpacks the message, picks the case for its type and raises the matching static event with the
 * user id from the header and the message itself. A new kind of message needs both an event and a
 * case here, or it is dropped without a sign.
 */
using System.Net;
using lobbybattle;

namespace Vandrix;

// An event for each message, raised on the main thread. The number in front of a message is the user on whose behalf it was sent.
public static partial class KyLobbyNetworkController
{
    /// <summary>
    /// The events are static, so a subscriber stays referenced and goes on being called until it
    /// removes its handler, even when its scene is gone.
    /// </summary>
    public static event Action<int, UdpChangeHost>? UdpChangeHostCallback;
    public static event Action<int, UdpGameLost>? UdpGameLostCallback;
    public static event Action<int, UdpNotJoined>? UdpNotJoinedCallback;
    public static event Action<int, UdpReqJoinChatRoom>? UdpReqJoinChatRoomCallback;
    public static event Action<int, UdpResJoinChatRoom>? UdpResJoinChatRoomCallback;
    public static event Action<int, UdpReceived>? UdpReceivedCallback;
    public static event Action<int, UdpMltSyncHero>? UdpMltSyncHeroCallback;
    public static event Action<int, UdpMltCreateSkillObject>? UdpMltCreateSkillObjectCallback;
    public static event Action<int, UdpMltSyncSkillObject>? UdpMltSyncSkillObjectCallback;
    public static event Action<int, UdpMltSyncMovableObject>? UdpMltSyncMovableObjectCallback;
    public static event Action<int, UdpMltSyncLand>? UdpMltSyncLandCallback;
    public static event Action<int, UdpMltThrowAlchemyItem>? UdpMltThrowAlchemyItemCallback;
    /// <summary>
    /// SendMltPlayThrowAnimation sends this message with no field filled in, so the user id is what
    /// tells a handler whose hero throws.
    /// </summary>
    public static event Action<int, UdpMltPlayThrowAnimation>? UdpMltPlayThrowAnimationCallback;
    public static event Action<int, UdpReqLoginGame>? UdpReqLoginGameCallback;
    public static event Action<int, UdpResLoginGame>? UdpResLoginGameCallback;
    public static event Action<int, UdpReqFindHost>? UdpReqFindHostCallback;
    public static event Action<int, UdpResFindHost>? UdpResFindHostCallback;
    public static event Action<int, UdpPshAddPlayer>? UdpPshAddPlayerCallback;
    public static event Action<int, UdpPshRemovePlayer>? UdpPshRemovePlayerCallback;
    public static event Action<int, UdpReqP2PJoinChatRoom>? UdpReqP2PJoinChatRoomCallback;
    public static event Action<int, UdpResP2PJoinChatRoom>? UdpResP2PJoinChatRoomCallback;
    /// <summary>
    /// The hero actions of this class arrive through this one event; a handler has to tell them
    /// apart by the action id and read the other fields accordingly.
    /// </summary>
    public static event Action<int, UdpAction>? UdpActionCallback;

    /// <summary>Raises the one event that a datagram stands for; a heartbeat has none.</summary>
    public static void ReceivePacket(lobbydatagram.LbyGame aPacket, IPEndPoint aSender)
    {
        // A datagram without a header counts as user 0, which handlers cannot tell from a header
        // that says 0.
        int userId = aPacket.header?.userId ?? 0;
        // Missing data gives null, which matches no case, so nothing is raised. Handlers run
        // inside this call, on the caller's thread: the caller must already be on the main thread,
        // and an exception from one handler keeps the later ones from running.
        switch (aPacket.data?.GetMessage())
        {
            case UdpChangeHost message: UdpChangeHostCallback?.Invoke(userId, message); break;
            case UdpGameLost message: UdpGameLostCallback?.Invoke(userId, message); break;
            case UdpNotJoined message: UdpNotJoinedCallback?.Invoke(userId, message); break;
            case UdpReqJoinChatRoom message: UdpReqJoinChatRoomCallback?.Invoke(userId, message); break;
            case UdpResJoinChatRoom message: UdpResJoinChatRoomCallback?.Invoke(userId, message); break;
            case UdpReceived message: UdpReceivedCallback?.Invoke(userId, message); break;
            case UdpMltSyncHero message: UdpMltSyncHeroCallback?.Invoke(userId, message); break;
            case UdpMltCreateSkillObject message: UdpMltCreateSkillObjectCallback?.Invoke(userId, message); break;
            case UdpMltSyncSkillObject message: UdpMltSyncSkillObjectCallback?.Invoke(userId, message); break;
            case UdpMltSyncMovableObject message: UdpMltSyncMovableObjectCallback?.Invoke(userId, message); break;
            case UdpMltSyncLand message: UdpMltSyncLandCallback?.Invoke(userId, message); break;
            case UdpMltThrowAlchemyItem message: UdpMltThrowAlchemyItemCallback?.Invoke(userId, message); break;
            case UdpMltPlayThrowAnimation message: UdpMltPlayThrowAnimationCallback?.Invoke(userId, message); break;
            case UdpReqLoginGame message: UdpReqLoginGameCallback?.Invoke(userId, message); break;
            case UdpResLoginGame message: UdpResLoginGameCallback?.Invoke(userId, message); break;
            case UdpReqFindHost message: UdpReqFindHostCallback?.Invoke(userId, message); break;
            case UdpResFindHost message: UdpResFindHostCallback?.Invoke(userId, message); break;
            case UdpPshAddPlayer message: UdpPshAddPlayerCallback?.Invoke(userId, message); break;
            case UdpPshRemovePlayer message: UdpPshRemovePlayerCallback?.Invoke(userId, message); break;
            case UdpReqP2PJoinChatRoom message: UdpReqP2PJoinChatRoomCallback?.Invoke(userId, message); break;
            case UdpResP2PJoinChatRoom message: UdpResP2PJoinChatRoomCallback?.Invoke(userId, message); break;
            // With user 7 in the header, an action reaches the handlers as (7, message); with
            // nobody subscribed it is lost, since nothing is kept for later listeners.
            case UdpAction message: UdpActionCallback?.Invoke(userId, message); break;
        }
    }
}
