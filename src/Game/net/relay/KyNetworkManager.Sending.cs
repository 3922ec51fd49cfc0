using Protocol;

namespace Vandrix;

// From a message to the relay's client.
public sealed partial class KyNetworkManager
{
    // PERF: a normal message is encoded at once and then forgotten, so all use the same body.
    private readonly datagram.Data m_normalData = new();

    public static datagram.Data MakeData(IMessage<datagram.Data> aData) => datagram.Data.Of(aData);

    /// <summary>Does nothing outside a live battle, without a socket, or when the room is lost.</summary>
    /// <param name="aPacket">a guaranteed one is kept for resending and must not change</param>
    /// <param name="aToId">0 for everybody</param>
    /// <param name="aUserId">on whose behalf; 0 for this client's user</param>
    public void SendPacket(datagram.Data aPacket, bool aIsGuarantee, int aToId, int aUserId)
    {
        if (IsServer()) m_relay.Send(aPacket, aIsGuarantee, aToId, aUserId);
    }

    private void SendNormal(IMessage<datagram.Data> message, int toId = 0, int userId = 0)
    {
        int id = m_normalData.protocolId = message.GetMessageId();
        m_normalData.Set(id, (Record)message);
        try { SendPacket(m_normalData, false, toId, userId); }
        finally { m_normalData.Set(id, null); }
    }

    private void SendGuaranteed(IMessage<datagram.Data> message, int userId) => SendPacket(MakeData(message), true, 0, userId);
}
