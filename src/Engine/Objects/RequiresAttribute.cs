using System.Reflection;

namespace Engine;

/// <summary>A component that its class cannot do without: it is added first when the object has none.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    private static readonly Dictionary<Type, Type[]> s_all = [];

    public Type Component => component;

    /// <summary>What a class and its base classes ask for.</summary>
    internal static Type[] Of(Type type)
    {
        if (!s_all.TryGetValue(type, out Type[]? needed))
            s_all[type] = needed = [.. type.GetCustomAttributes<RequiresAttribute>(true).Select(static r => r.Component)];
        return needed;
    }
}
