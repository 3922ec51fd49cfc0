using System.Net;
using Vandrix;

namespace Servers.Http;

/// <summary>
/// A server whose clients stay connected and exchange whole messages with it. It is called on any thread, and by several at a time.
/// </summary>
public interface ISocketService
{
    /// <param name="path">of the address that the client has asked for</param>
    /// <returns>none: there is no such channel</returns>
    ISocketSession? Accept(string path, ISocketPeer client);
}

/// <summary>What a service hears of one connection, one thing at a time.</summary>
public interface ISocketSession
{
    /// <param name="bytes">empty in place of a message that is too long</param>
    /// <returns>whether it was a message of this channel: one that never says any loses its place</returns>
    bool Receive(byte[] bytes);

    /// <summary>The last thing that is heard of it.</summary>
    void Closed();
}

/// <summary>A service's way to one client. For any thread.</summary>
public interface ISocketPeer
{
    /// <summary>Where the client has found the server, as it says itself; none when it does not.</summary>
    ServerAddresses? ReachedAt { get; }

    /// <summary>Of the machine on which the client runs; none in memory, and where nobody else is let in.</summary>
    IPAddress? Origin { get; }

    /// <summary>Does not wait. Once the client has gone it does nothing.</summary>
    void Send(byte[] bytes);
}
