using System.Reflection;

namespace Engine.Ui;

/// <summary>The calls that a template binds to an event. Copies take them along, pointed into the copy.</summary>
public abstract class EventCalls : ICopied
{
    private protected readonly record struct Call(EngineObject Target, MethodInvoker Method, string Name, bool TakesArgument, bool TakesValue, object? Constant);

    private protected List<Call> Bound { get; private set; } = [];

    /// <summary>What the event hands to its listeners; null for nothing.</summary>
    public abstract Type? ValueType { get; }

    /// <summary>Calls a public method without an argument, with the event's value, or with the constant when there is one.</summary>
    public void Bind(EngineObject target, string method, object? constant = null)
    {
        MethodInfo? found = FindMethod(target.GetType(), method, constant?.GetType() ?? ValueType, constant is not null)
            ?? throw new ArgumentException($"{target.GetType().Name} has no public method \"{method}\" for this event.");
        ParameterInfo[] parameters = found.GetParameters();
        if (constant is IConvertible && parameters[0].ParameterType is { IsPrimitive: true } number) constant = Convert.ChangeType(constant, number, null);
        Bound.Add(new Call(target, MethodInvoker.Create(found), method, parameters.Length > 0, constant is null, constant));
    }

    /// <summary>The method that <see cref="Bind"/> would call.</summary>
    /// <param name="argument">of the constant or of the event's value; null for none</param>
    public static MethodInfo? FindMethod(Type target, string method, Type? argument, bool needsArgument = false)
    {
        MethodInfo? plain = null, near = null;
        foreach (MethodInfo m in target.GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            if (m.Name != method || m.IsGenericMethod) continue;
            ParameterInfo[] parameters = m.GetParameters();
            if (parameters.Length == 0) plain ??= m;
            else if (parameters.Length == 1 && argument is not null)
            {
                Type wanted = parameters[0].ParameterType;
                if (wanted.IsAssignableFrom(argument)) return m;
                if (needsArgument && wanted.IsPrimitive && argument.IsPrimitive && wanted != typeof(bool) && argument != typeof(bool)) near ??= m;
            }
        }
        return needsArgument ? near : plain;
    }

    object ICopied.Copy(Func<EngineObject, EngineObject> inCopy)
    {
        var copy = (EventCalls)Activator.CreateInstance(GetType())!;
        foreach (Call call in Bound) copy.Bound.Add(call with { Target = inCopy(call.Target), Constant = call.Constant is EngineObject o ? inCopy(o) : call.Constant });
        return copy;
    }

    private protected void CallBound(object? value)
    {
        for (int i = 0; i < Bound.Count; i++)
        {
            Call call = Bound[i];
            if (call.Target.IsDestroyed) continue;
            try
            {
                if (call.TakesArgument) call.Method.Invoke(call.Target, call.TakesValue ? value : call.Constant);
                else call.Method.Invoke(call.Target);
            }
            catch (Exception e) { Log.Uncaught(e, call.Target as Component); }
        }
    }
}
