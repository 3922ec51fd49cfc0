/*
 * Sends this client's messages to the lounge. The public methods are typed doors to the one
 * private Send, which wraps the message and gives it to m_network, or quietly does nothing while
 * there is no network. Only SendUdpAction asks for guaranteed delivery; what the others send may
 * get lost.
 */
using lobbybattle;
using Protocol;

namespace Vandrix;

// To everybody in the lounge. The number behind a message is the user on whose behalf it is sent; 0 for this client's.
public static partial class KyLobbyNetworkController
{
    /// <summary>Tells the relay where this client is to be reached, and up to which ids it has counted.</summary>
    public static void SendUdpReqJoinChatRoom(int aUserId)
    {
        // Send checks this too, but the counters below are read from the network before Send is
        // reached.
        if (m_network == null) return;
        // Both counters are read before the request itself is handed over, so they tell the state
        // ahead of it.
        var request = new UdpReqJoinChatRoom
        {
            packetId = m_network.SendPacketCount,
            guaranteePacketId = m_network.SendGuaranteePacketCount,
        };
        // Picks the overload that takes a finished request, which sends it as it is; call that one
        // directly only with both ids filled in.
        SendUdpReqJoinChatRoom(request, aUserId);
    }

    public static void SendUdpChangeHost(UdpChangeHost aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpGameLost(UdpGameLost aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpNotJoined(UdpNotJoined aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpReqJoinChatRoom(UdpReqJoinChatRoom aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpResJoinChatRoom(UdpResJoinChatRoom aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpHeartbeat(UdpHeartbeat aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpReceived(UdpReceived aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltSyncHero(UdpMltSyncHero aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltCreateSkillObject(UdpMltCreateSkillObject aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltSyncSkillObject(UdpMltSyncSkillObject aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltSyncMovableObject(UdpMltSyncMovableObject aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltSyncLand(UdpMltSyncLand aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltThrowAlchemyItem(UdpMltThrowAlchemyItem aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpMltPlayThrowAnimation(UdpMltPlayThrowAnimation aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpReqLoginGame(UdpReqLoginGame aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpResLoginGame(UdpResLoginGame aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpReqFindHost(UdpReqFindHost aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpResFindHost(UdpResFindHost aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpPshAddPlayer(UdpPshAddPlayer aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpPshRemovePlayer(UdpPshRemovePlayer aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpReqP2PJoinChatRoom(UdpReqP2PJoinChatRoom aData, int aUserId) => Send(aData, aUserId);
    public static void SendUdpResP2PJoinChatRoom(UdpResP2PJoinChatRoom aData, int aUserId) => Send(aData, aUserId);

    /// <summary>
    /// Rebuilds the battle's message as the lounge's own type. The three fields are copied by hand,
    /// so one added to the battle's message does not reach the lounge until it is added here.
    /// </summary>
    public static void SendMltThrowAlchemyItem(battle.MltThrowAlchemyItem aData, int aUserId) =>
        SendUdpMltThrowAlchemyItem(new UdpMltThrowAlchemyItem { itemID = aData.itemID, from = aData.from, to = aData.to }, aUserId);
    /// <summary>
    /// Sent as a bare signal: nothing of the battle's message goes along, and receivers learn only
    /// the user.
    /// </summary>
    public static void SendMltPlayThrowAnimation(battle.MltPlayThrowAnimation aData, int aUserId) =>
        SendUdpMltPlayThrowAnimation(new UdpMltPlayThrowAnimation(), aUserId);

    /// <summary>Guaranteed: heard once by each.</summary>
    public static void SendUdpAction(UdpAction aData, int aUserId) => Send(aData, aUserId, isGuarantee: true);

    /// <summary>
    /// The type of the parameter admits only messages that fit into a lounge datagram, so a battle
    /// message has to be converted first, as above.
    /// </summary>
    private static void Send(IMessage<lobbydatagram.LbyData> message, int userId, bool isGuarantee = false)
    {
        // Callers get no sign when the message is dropped for want of a network, not even for a
        // guaranteed one, and it is not sent later.
        if (m_network != null) m_network.SendPacket(KyLobbyNetworkManager.MakeData(message), isGuarantee, 0, userId);
    }
}
