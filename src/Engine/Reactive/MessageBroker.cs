namespace Engine.Reactive;

/// <summary>Hands messages to whoever listens to their class: at once, in the order of subscription.</summary>
/// <remarks>Messages are often shared objects that are filled anew: read them during delivery and keep nothing.</remarks>
public sealed class MessageBroker
{
    private readonly Dictionary<Type, object> _signals = [];

    /// <summary>The one of the whole program.</summary>
    public static MessageBroker Default { get; } = new();

    public void Publish<T>(T message)
    {
        if (_signals.TryGetValue(typeof(T), out object? signal)) ((Signal<T>)signal).OnNext(message);
    }

    public IObservable<T> Receive<T>()
    {
        if (!_signals.TryGetValue(typeof(T), out object? signal)) _signals[typeof(T)] = signal = new Signal<T>();
        return (Signal<T>)signal;
    }

    internal void Clear() => _signals.Clear();
}
