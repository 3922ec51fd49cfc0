namespace Engine;

/// <summary>An event to which templates bind methods. Its field needs no value: the template makes one.</summary>
public interface IBoundEvent : ICopied
{
    /// <summary>What the event hands to its listeners; null when it hands over nothing.</summary>
    Type? ValueType { get; }

    /// <summary>The call is made each time the event is raised, in the order of binding.</summary>
    void Bind(BoundCall call);
}
