using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>What a request says of itself, unchecked. It is no record, so that printing it shows no ticket.</summary>
/// <param name="message">as it has come</param>
/// <param name="client">none over HTTP</param>
internal readonly struct Sender(
    RequestChannel channel, int requestId, int userId, string ticket, byte[] message, ISocketPeer? client = null)
{
    public RequestChannel Channel => channel;
    public int RequestId => requestId;
    public int UserId => userId;
    public string Ticket => ticket;
    public byte[] Mark { get; } = HeardMessages.MarkOf(message);
    public ISocketPeer? Client => client;
}
