using System.Reactive.Disposables;

namespace Engine;

/// <summary>
/// One connection to a server that carries whole binary messages. It is used on the main thread, and tells there what happens, never
/// from within one of its calls.
/// </summary>
/// <param name="url">beginning with "ws://" or "wss://"</param>
public sealed class WebSocket(string url) : IDisposable
{
    private ISocketConnection? _connection;
    private IDisposable? _timer;
    private bool _isOpen, _isOver;

    /// <summary>The way to the servers. Tests join them in memory.</summary>
    public static ISocketTransport Transport { get; set; } = new SocketTransport();

    public string Url => url;

    /// <summary>How many seconds the server has to answer the opening, and later a question whether it is still there.</summary>
    public float WaitTime { get; init; } = 10;

    /// <summary>Open, and not known to be broken.</summary>
    public bool IsAlive => _isOpen && _connection is { IsAlive: true };

    public event Action? Opened;
    public event Action<byte[]>? Received;

    /// <summary>It could not be opened, or it broke, and why. <see cref="Closed"/> follows.</summary>
    public event Action<string>? Failed;

    /// <summary>The last thing that is heard of it.</summary>
    public event Action<string>? Closed;

    /// <summary>Returns at once. A socket connects only once.</summary>
    public void Connect()
    {
        if (_timer is not null || _isOver) throw new InvalidOperationException("The socket has been used.");
        _timer = Reactive.Streams.OutsideTime.Schedule(WaitTime, () => GiveUp("Connection timeout"));
        if (Uri.TryCreate(url, UriKind.Absolute, out Uri? address) && address.Scheme is "ws" or "wss")
            _connection = Transport.Connect(url, WaitTime, new Listener(this));
        else MainThread.Post(() => GiveUp($"Malformed URL \"{url}\""));
    }

    /// <param name="sent">whether the message has left</param>
    public void Send(byte[] message, Action<bool>? sent = null)
    {
        void Report(bool hasLeft) => MainThread.Post(() => sent?.Invoke(hasLeft));
        if (IsAlive) _connection!.Send(message, Report);
        else Report(false);
    }

    /// <inheritdoc cref="ISocketConnection.AwaitAnswer"/>
    public IDisposable AwaitAnswer() => _connection?.AwaitAnswer() ?? Disposable.Empty;

    /// <summary>Closes it. Nothing more is heard of it but the reports of its sends.</summary>
    public void Dispose()
    {
        (_isOpen, _isOver) = (false, true);
        _timer?.Dispose();
        _connection?.Dispose();
        _connection = null;
    }

    private void Open()
    {
        _timer!.Dispose();
        _isOpen = true;
        Opened?.Invoke();
    }

    private void GiveUp(string reason)
    {
        if (!_isOver) Failed?.Invoke(reason);
        if (!_isOver) End(reason);
    }

    private void End(string reason)
    {
        Dispose();
        Closed?.Invoke(reason);
    }

    private sealed class Listener(WebSocket socket) : ISocketListener
    {
        public void Opened() => Hand(socket.Open);
        public void Received(byte[] message) => Hand(() => socket.Received?.Invoke(message));
        public void Failed(string reason) => Hand(() => socket.GiveUp(reason));
        public void Closed(string reason) => Hand(() => socket.End(reason));

        private void Hand(Action tell) => MainThread.Post(() =>
        {
            if (!socket._isOver) tell();
        });
    }
}
