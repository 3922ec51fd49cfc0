using packet;
using Protocol;
using Servers.Http;

namespace Servers.Game;

/// <summary>What the server tells unasked. It leaves after the answer to the request that has caused it.</summary>
internal sealed class Pushes
{
    private readonly Queue<(ISocketPeer, IMessage<Rpc>)> _unsent = [];

    public void Add(ISocketPeer client, IMessage<Rpc> push) => _unsent.Enqueue((client, push));

    public (ISocketPeer Client, IMessage<Rpc> Push)? Take() => _unsent.Count > 0 ? _unsent.Dequeue() : null;
}
