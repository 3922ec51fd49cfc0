using packet;
using Protocol;
using Servers.Http;

namespace Servers.Game;

/// <summary>Which connection each player is on, and what the server has to tell them unasked.</summary>
internal sealed class Connections(TimeProvider time)
{
    private readonly Dictionary<int, ISocketPeer> _ofUser = [];
    private readonly Dictionary<int, int> _partings = [];
    private readonly Queue<(ISocketPeer, IMessage<Rpc>)> _unsent = [];

    /// <summary>A player's connection is about to give way to another one, or has ended. A push still goes to the old one.</summary>
    public event Action<int>? Leaving;

    private int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>A player is where the last request with a good ticket has come from.</summary>
    public void Bind(int userId, ISocketPeer client)
    {
        if (_ofUser.TryGetValue(userId, out ISocketPeer? before) && before != client) Leaving?.Invoke(userId);
        _ofUser[userId] = client;
    }

    /// <summary>In seconds since 1970: now for who is connected. None for who has not been since the server has started.</summary>
    public int? LastHere(int userId) =>
        _ofUser.ContainsKey(userId) ? Now : _partings.TryGetValue(userId, out int parting) ? parting : null;

    public void Lose(ISocketPeer client)
    {
        foreach ((int userId, ISocketPeer bound) in _ofUser)
        {
            if (bound != client) continue;
            Leaving?.Invoke(userId);
            _ofUser.Remove(userId);
            _partings[userId] = Now;
        }
    }

    /// <summary>It leaves after the answer to the request that has caused it. A player who is not connected misses it.</summary>
    public void Push(int userId, IMessage<Rpc> push)
    {
        if (_ofUser.TryGetValue(userId, out ISocketPeer? client)) _unsent.Enqueue((client, push));
    }

    public (ISocketPeer Client, IMessage<Rpc> Push)? TakePush() => _unsent.Count > 0 ? _unsent.Dequeue() : null;
}
