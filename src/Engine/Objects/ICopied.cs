namespace Engine;

/// <summary>A template value that knows best how it is copied, such as an event with bound listeners.</summary>
public interface ICopied
{
    /// <param name="inCopy">gives the counterpart of an object inside the copied tree, else the object itself</param>
    object Copy(Func<EngineObject, EngineObject> inCopy);
}
