/*
 * Takes the place of the web and socket transports and runs what is sent through them, in order,
 * on one background thread. The former transports still do the work; connecting and closing go to
 * them directly on the caller's thread. Dispose puts them back.
 */
using System.Collections.Concurrent;
using Engine;

namespace Game.Bench;

/// <summary>Lets the servers in memory answer on a thread of their own, as those of the program do.</summary>
internal sealed class ServersApart : IWebTransport, ISocketTransport, IDisposable
{
    /// <summary>
    /// Read before the constructor puts this object in their place; read later, Send would end up
    /// calling itself.
    /// </summary>
    private readonly IWebTransport _web = WebRequest.Transport;
    private readonly ISocketTransport _sockets = WebSocket.Transport;
    private readonly BlockingCollection<Action> _work = [];

    public ServersApart()
    {
        new Thread(Serve) { IsBackground = true, Name = "Servers" }.Start();
        WebRequest.Transport = this;
        WebSocket.Transport = this;
    }

    public void Send(WebRequest request) => Do(_work, () => _web.Send(request));

    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener) =>
        new Connection(_work, _sockets.Connect(url, waitSeconds, listener));

    public void Dispose()
    {
        WebRequest.Transport = _web;
        WebSocket.Transport = _sockets;
        // What is already queued still runs, then the loop in Serve ends and with it the thread.
        _work.CompleteAdding();
    }

    /// <summary>A stepped frame waits for it.</summary>
    private static void Do(BlockingCollection<Action> work, Action answer)
    {
        // Taken on the caller's thread before the work is queued, so there is no moment in which a
        // stepped frame could miss it.
        IDisposable mark = MainThread.Outstanding();
        work.Add(() =>
        {
            answer();
            mark.Dispose();
        });
    }

    private void Serve()
    {
        foreach (Action work in _work.GetConsumingEnumerable()) work();
    }

    private sealed class Connection(BlockingCollection<Action> work, ISocketConnection inner) : ISocketConnection
    {
        public bool IsAlive => inner.IsAlive;
        public void Send(byte[] message, Action<bool> sent) => Do(work, () => inner.Send(message, sent));
        public void Dispose() => inner.Dispose();
    }
}
