namespace Vandrix;

/// <summary>
/// What sets one relay's datagrams apart from another's, beside their records. A <see cref="RelayClient{TDatagram,THeader,TData}"/> asks it
/// under its lock, on any thread.
/// </summary>
public interface IRelayEnvelope<THeader, TData>
{
    /// <summary>So many datagrams may wait for the next frame; more are a flood.</summary>
    int MostWaiting { get; }

    /// <summary>Whether the relay takes an acknowledgement for a sign of life.</summary>
    bool IsAliveByAcknowledging { get; }

    /// <summary>Each message that is for the game passes here as it comes, and not only with the next frame.</summary>
    void Arrive(TData message) { }

    /// <summary>Whether a message counts however old its number is.</summary>
    bool IsNeverOld(TData message);

    /// <summary>The answer to a guaranteed datagram, valid until the next one.</summary>
    /// <returns>none when somebody else has to answer</returns>
    (TData Message, int To, int OnBehalfOf)? Acknowledge(THeader received, int ownId);
}
