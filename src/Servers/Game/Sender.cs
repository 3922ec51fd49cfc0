using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>What a request says of itself, unchecked. It is no record, so that printing it shows no ticket.</summary>
/// <param name="client">none over HTTP</param>
internal readonly struct Sender(RequestChannel channel, int requestId, int userId, string ticket, ISocketPeer? client = null)
{
    public RequestChannel Channel => channel;
    public int RequestId => requestId;
    public int UserId => userId;
    public string Ticket => ticket;
    public ISocketPeer? Client => client;
}
