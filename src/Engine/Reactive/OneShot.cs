namespace Engine.Reactive;

/// <summary>Something that happens once. Who listens later is told at once.</summary>
public sealed class OneShot<T> : IObservable<T>
{
    private readonly Signal<T> _signal = new();
    private T _value = default!;

    public bool HasFired { get; private set; }

    /// <summary>Only the first time counts.</summary>
    public void Fire(T value)
    {
        if (HasFired) return;
        (HasFired, _value) = (true, value);
        _signal.OnNext(value);
        _signal.OnCompleted();
    }

    public IDisposable Subscribe(IObserver<T> observer)
    {
        if (HasFired) observer.OnNext(_value);
        return _signal.Subscribe(observer);
    }
}
