using System.Net;
using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>What a request says of itself, unchecked. It is no record, so that printing it shows no ticket.</summary>
/// <param name="message">as it has come</param>
/// <param name="client">none over HTTP</param>
/// <param name="origin">of the machine on which the client runs; none in memory</param>
/// <param name="unpacked">see <see cref="Dispatcher.Unpack"/></param>
internal readonly struct Sender(
    RequestChannel channel, int requestId, int userId, string ticket, byte[] message, ISocketPeer? client = null, IPAddress? origin = null,
    object? unpacked = null)
{
    public RequestChannel Channel => channel;
    public int RequestId => requestId;
    public int UserId => userId;
    public string Ticket => ticket;
    public byte[] Mark { get; } = HeardMessages.MarkOf(message);
    public ISocketPeer? Client => client;
    public IPAddress? Origin => client?.Origin ?? origin;
    public object? Unpacked => unpacked;
}
