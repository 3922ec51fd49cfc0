namespace Engine;

/// <summary>Opens connections that carry whole binary messages, in order, both ways.</summary>
public interface ISocketTransport
{
    /// <summary>
    /// Returns at once. The listener hears <see cref="ISocketListener.Opened"/> or <see cref="ISocketListener.Failed"/> within the wait
    /// time.
    /// </summary>
    /// <param name="url">beginning with "ws://" or "wss://"</param>
    ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener);
}

/// <summary>The client's end of a connection. Disposing closes it.</summary>
public interface ISocketConnection : IDisposable
{
    /// <summary>Open, and not known to be broken.</summary>
    bool IsAlive { get; }

    /// <param name="sent">whether the message has left; on any thread, and also before this returns</param>
    void Send(byte[] message, Action<bool> sent);

    /// <summary>Where answers take real time, a stepped frame waits until this is disposed of or the connection has ended.</summary>
    IDisposable AwaitAnswer() => System.Reactive.Disposables.Disposable.Empty;
}

/// <summary>What happens to a connection: on any thread, one thing at a time, and also before the call that caused it returns.</summary>
public interface ISocketListener
{
    void Opened();
    void Received(byte[] message);

    /// <summary>It could not be opened, or it broke. <see cref="Closed"/> follows.</summary>
    void Failed(string reason);

    /// <summary>The last thing that is heard of it.</summary>
    void Closed(string reason);
}
