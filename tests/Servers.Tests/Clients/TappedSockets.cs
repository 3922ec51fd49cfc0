namespace Servers.Tests;

/// <summary>Real sockets, on which a test can step in at the worst moment.</summary>
internal sealed class TappedSockets : ISocketTransport
{
    private Action? _insteadOfNextAnswer;

    /// <summary>Runs once, when the client has let go of its next message.</summary>
    public Action? BeforeNextRequest { get; set; }

    /// <summary>Runs once in place of the next message's arrival.</summary>
    public Action? InsteadOfNextAnswer { set => _insteadOfNextAnswer = value; }
    public int Connections { get; private set; }

    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener)
    {
        Connections++;
        return new Outward(this, new SocketTransport().Connect(url, waitSeconds, new Inward(this, listener)));
    }

    private sealed class Outward(TappedSockets tap, ISocketConnection real) : ISocketConnection
    {
        public bool IsAlive => real.IsAlive;

        public void Send(byte[] message, Action<bool> sent)
        {
            tap.BeforeNextRequest?.Invoke();
            tap.BeforeNextRequest = null;
            real.Send(message, sent);
        }

        public IDisposable AwaitAnswer() => real.AwaitAnswer();
        public void Dispose() => real.Dispose();
    }

    private sealed class Inward(TappedSockets tap, ISocketListener client) : ISocketListener
    {
        public void Received(byte[] message)
        {
            // Taken at once: the test may set the next one while this message is passed on.
            if (Interlocked.Exchange(ref tap._insteadOfNextAnswer, null) is { } action) action();
            else client.Received(message);
        }

        public void Opened() => client.Opened();
        public void Failed(string reason) => client.Failed(reason);
        public void Closed(string reason) => client.Closed(reason);
    }
}
