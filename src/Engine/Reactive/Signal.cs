using System.Reactive.Disposables;
using System.Reactive.Subjects;

namespace Engine.Reactive;

/// <summary>A stream that code feeds by hand. What one listener throws is reported and keeps nothing from the others.</summary>
public class Signal<T> : ISubject<T>
{
    private readonly Listeners<IObserver<T>> _observers = new();
    private Exception? _error;

    public bool HasObservers => !_observers.IsEmpty;

    /// <summary>It has completed or failed; later listeners are told at once.</summary>
    public bool IsOver { get; private set; }

    public void OnNext(T value)
    {
        if (!IsOver) _observers.Call(static (observer, value) => observer.OnNext(value), value);
    }

    public void OnError(Exception error)
    {
        if (IsOver) return;
        (IsOver, _error) = (true, error);
        _observers.Call(static (observer, error) => observer.OnError(error), error);
        _observers.Clear();
    }

    public void OnCompleted()
    {
        if (IsOver) return;
        IsOver = true;
        _observers.Call(static (observer, _) => observer.OnCompleted(), 0);
        _observers.Clear();
    }

    public virtual IDisposable Subscribe(IObserver<T> observer)
    {
        if (IsOver)
        {
            if (_error is null) observer.OnCompleted();
            else observer.OnError(_error);
            return Disposable.Empty;
        }
        _observers.Add(observer);
        return Disposable.Create((_observers, observer), static pair => pair._observers.Remove(pair.observer));
    }

    internal void Clear() => _observers.Clear();
}
