using datagram;
using Protocol;

namespace Vandrix;

/// <summary>The datagrams of a battle: the sender of a guaranteed one waits for the answer of each player.</summary>
public sealed class BattleEnvelope : IRelayEnvelope<Header, Data>
{
    // PERF: one for all answers.
    private readonly Data m_acknowledgement = Data.Of(new battle.NtfReceived());

    /// <summary>What ten players say in several seconds.</summary>
    public int MostWaiting => 2000;

    /// <summary>A game that hangs still acknowledges.</summary>
    public bool IsAliveByAcknowledging => false;

    public void Arrive(Data message)
    {
        if (message.mltCheckArrivalTime is { } probe) probe.requestReceiveTime = PacketArrivalTimeReportManager.nowTimeMillis;
    }

    public bool IsNeverOld(Data message) => message.ntfReceived is not null || message.resPing is not null;

    /// <summary>Never in another's name: that user may still be waiting for the datagram.</summary>
    public (Data Message, int To, int OnBehalfOf)? Acknowledge(Header received, int ownId)
    {
        if (received.toId != 0 && received.toId != ownId) return null;
        m_acknowledgement.ntfReceived!.packetId = received.packetId;
        return (m_acknowledgement, received.GetSender(), ownId);
    }
}
