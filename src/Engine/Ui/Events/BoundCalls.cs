namespace Engine.Ui;

/// <summary>The calls that a template has bound to an event. A copy takes them along, pointed into the copy, and nothing else.</summary>
public abstract class BoundCalls : IBoundEvent
{
    private readonly List<BoundCall> _calls = [];

    public abstract Type? ValueType { get; }

    private protected bool HasCalls => _calls.Count > 0;

    public void Bind(BoundCall call) => _calls.Add(call);

    object ICopied.Copy(Func<EngineObject, EngineObject> inCopy)
    {
        var copy = (BoundCalls)Activator.CreateInstance(GetType())!;
        foreach (BoundCall call in _calls) copy._calls.Add(call.Copy(inCopy));
        return copy;
    }

    /// <summary>Calls the same, the listeners of code included, and goes its own way from now on.</summary>
    internal abstract BoundCalls CopyWithListeners();

    private protected T TakeCalls<T>(T copy) where T : BoundCalls
    {
        copy._calls.AddRange(_calls);
        return copy;
    }

    private protected void CallAll(object? value)
    {
        for (int i = 0; i < _calls.Count; i++)
        {
            try { _calls[i].Invoke(value); }
            catch (Exception e) { Log.Uncaught(e, _calls[i].Target as Component); }
        }
    }
}
