using Engine.Reactive;

namespace Engine.Ui;

/// <summary>
/// Something that happens: first the calls bound in the template, then the listeners of code, each in its order. What one
/// of them throws is reported and keeps nothing from the others.
/// </summary>
public sealed class UiEvent : BoundCalls
{
    private readonly Listeners<Action> _listeners = new();

    public override Type? ValueType => null;
    public bool HasListeners => HasCalls || !_listeners.IsEmpty;

    public void Add(Action listener) => _listeners.Add(listener);
    public void Remove(Action listener) => _listeners.Remove(listener);

    /// <summary>Removes the listeners of code; the template's calls stay.</summary>
    public void Clear() => _listeners.Clear();

    public void Raise()
    {
        if (HasCalls) CallAll(null);
        _listeners.Call(static (listener, _) => listener(), 0);
    }

    internal override BoundCalls CopyWithListeners()
    {
        UiEvent copy = TakeCalls(new UiEvent());
        copy._listeners.AddAll(_listeners);
        return copy;
    }
}

/// <summary>The same with a value.</summary>
public sealed class UiEvent<T> : BoundCalls
{
    private readonly Listeners<Action<T>> _listeners = new();

    public override Type? ValueType => typeof(T);
    public bool HasListeners => HasCalls || !_listeners.IsEmpty;

    public void Add(Action<T> listener) => _listeners.Add(listener);
    public void Remove(Action<T> listener) => _listeners.Remove(listener);

    /// <summary>Removes the listeners of code; the template's calls stay.</summary>
    public void Clear() => _listeners.Clear();

    public void Raise(T value)
    {
        if (HasCalls) CallAll(value);
        _listeners.Call(static (listener, value) => listener(value), value);
    }

    internal override BoundCalls CopyWithListeners()
    {
        UiEvent<T> copy = TakeCalls(new UiEvent<T>());
        copy._listeners.AddAll(_listeners);
        return copy;
    }
}
