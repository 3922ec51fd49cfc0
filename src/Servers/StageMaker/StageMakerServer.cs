using Servers.Http;
using stagemakerpacket;
using Vandrix;

namespace Servers.StageMaker;

/// <summary>The stage maker's own server. All that it knows is where the content lies.</summary>
/// <param name="usual">for a client that does not say where it has found this server</param>
public sealed class StageMakerServer(ServerAddresses usual) : IHttpService
{
    private int _unreadable;

    /// <summary>Requests that were dropped: of another key, or damaged.</summary>
    public int Unreadable => _unreadable;

    public HttpAnswer Answer(HttpCall call)
    {
        if (call is not { Method: "PUT", Path: Game.GameServer.HttpPath }) return HttpAnswer.NotFound;
        using var codec = new PacketCodec();
        if (codec.Decode<StageMakerPacket>(call.Body) is not { header.requestId: > 0 and var requestId, rpc: { } rpc })
        {
            Interlocked.Increment(ref _unreadable);
            return HttpAnswer.BadRequest;
        }
        ServerAddresses addresses = call.ReachedAt is { Port: > 1 } own ? own with { Port = own.Port - 1 } : usual;
        var reply = new StageMakerPacket
        {
            header = new StageMakerHeader { requestId = requestId, serverAddr = $"{addresses.Host}:{addresses.StageMakerPort}" },
        };
        if (rpc.reqGetServerInfo is null) reply.header.result = Result.ERROR_NO_HANDLER;
        else reply.rpc = StageMakerRpc.Of(new stagemakermessage.ResGetServerInfo { assetBundleServerUrl = addresses.Content });
        return new HttpAnswer(200, codec.Encode(reply).ToArray());
    }
}
