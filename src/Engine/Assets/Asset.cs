namespace Engine;

/// <summary>Loaded or made content that many objects share.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>Grows with every change, so that whoever keeps a converted form knows when it is stale.</summary>
    public int Version { get; private set; } = 1;

    internal Asset Duplicate()
    {
        var copy = (Asset)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name;
        copy.CopyFrom(this);
        return copy;
    }

    protected void MarkChanged() => Version++;

    /// <summary>Takes over the other one's content; only some kinds can be copied.</summary>
    private protected virtual void CopyFrom(Asset source) => throw new NotSupportedException($"{GetType().Name} cannot be copied.");
}
