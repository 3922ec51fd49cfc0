namespace Engine.Reactive;

/// <summary>A value that tells when it changes. A new listener gets the present one at once.</summary>
public class ReactiveProperty<T> : IObservable<T>
{
    private readonly Signal<T> _changes = new();
    private T _value;

    public ReactiveProperty(T value = default!) => _value = value;

    /// <summary>Only a different value is told.</summary>
    public T Value
    {
        get => _value;
        set
        {
            if (EqualityComparer<T>.Default.Equals(_value, value)) return;
            _value = value;
            _changes.OnNext(value);
        }
    }

    public IDisposable Subscribe(IObserver<T> observer)
    {
        if (!_changes.IsOver) observer.OnNext(_value);
        return _changes.Subscribe(observer);
    }

    /// <summary>Completes; the value can still be read and set. Nobody has to call it.</summary>
    public void Dispose() => _changes.OnCompleted();

    protected void SetSilently(T value) => _value = value;
}
