using System.Reflection;

namespace Engine;

/// <summary>A method that a template has bound to an event, with the constant it gets.</summary>
/// <param name="Constants">what the method gets; null: the event's value, or nothing when it takes nothing</param>
public sealed record BoundCall(EngineObject Target, MethodInfo Method, object?[]? Constants)
{
    private readonly bool _takesValue = Constants is null && Method.GetParameters().Length == 1;

    /// <summary>Does nothing when the target is gone.</summary>
    public void Invoke(object? value)
    {
        if (Target.IsDestroyed) return;
        Method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, _takesValue ? [value] : Constants, null);
    }

    /// <summary>For <see cref="ICopied.Copy"/>.</summary>
    public BoundCall Copy(Func<EngineObject, EngineObject> inCopy) =>
        new(inCopy(Target), Method, Constants is null ? null : [.. Constants.Select(c => c is EngineObject o ? inCopy(o) : c)]);
}
