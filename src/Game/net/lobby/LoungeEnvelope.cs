using lobbydatagram;

namespace Vandrix;

/// <summary>The datagrams of a lounge: nobody waits for the answer to a guaranteed one.</summary>
public sealed class LoungeEnvelope : IRelayEnvelope<Header, LbyData>
{
    // PERF: one for all answers.
    private readonly LbyData m_acknowledgement = LbyData.Of(new lobbybattle.UdpReceived());

    /// <summary>What a full lounge says in several seconds.</summary>
    public int MostWaiting => 4000;
    public bool IsAliveByAcknowledging => true;

    public bool IsNeverOld(LbyData message) => false;

    public (LbyData Message, int To, int OnBehalfOf)? Acknowledge(Header received, int ownId)
    {
        m_acknowledgement.udpReceived!.packetId = received.packetId;
        return (m_acknowledgement, 0, received.toId);
    }
}
