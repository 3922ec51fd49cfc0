/*
 * Binds an event field of a component to a method somewhere in the tree, from text such as
 * "Panel:AlphaTween.Play(1)". Bind cuts the text apart, gets the target through Find and lets
 * MakeCall pick the method by reflection. Event fields come here from SetReferences, when the
 * objects a line can name have been made.
 */
using System.Reflection;

namespace Engine;

internal sealed partial class TreeBuilder
{
    /// <summary>`target:Class.Method(constant)`, or `target.Method` on the scene object itself.</summary>
    private void Bind(Component component, TemplateMember member, FieldNode field)
    {
        if (field.Field.Length != member.Name.Length || !typeof(IBoundEvent).IsAssignableFrom(member.Type))
            throw new TreeException(field.Field.Start, $"{member.Name} is no event");
        ReadOnlySpan<char> text = _file[field.Value];
        // In "Panel:AlphaTween.Play(1)" the bracket is at 21, so the call ends there; its last
        // dot, at 16, parts the target from the name.
        int at = field.Value.Start, open = text.IndexOf('(');
        ReadOnlySpan<char> call = open < 0 ? text : text[..open];
        int dot = call.LastIndexOf('.'), colon = call.LastIndexOf(':');
        if (dot <= 0 || (open >= 0 && text[^1] != ')'))
            throw new TreeException(at, "a call is written target:Class.Method or target:Class.Method(constant)");
        EngineObject target = colon < 0 ? Find(typeof(SceneObject), call[..dot], at)! : Find(typeof(Component), call[..dot], at)!;
        ReadOnlySpan<char> name = call[(dot + 1)..], constant = open < 0 ? default : text[(open + 1)..^1].Trim(' ');

        // A field that is still null gets a new event; further lines add their calls to the same
        // one.
        var bound = (IBoundEvent?)member.Get(component);
        if (bound is null) member.Set(component, bound = (IBoundEvent)Activator.CreateInstance(member.Type, true)!);
        bound.Bind(MakeCall(target, name.ToString(), at + dot + 1, constant, open, at + open + 1, bound.ValueType));
    }

    /// <summary>
    /// Lets a line name a property: "Volume" matches set_Volume, whose parameter takes the constant
    /// or the event's value.
    /// </summary>
    private static bool IsSetterOf(MethodInfo method, string property) =>
        method.IsSpecialName
        && method.Name.StartsWith("set_", StringComparison.Ordinal)
        && method.Name.AsSpan(4).SequenceEqual(property);

    /// <summary>
    /// With a constant, the first one-parameter method of that name is taken, without trying
    /// whether another suits the constant better. Without one, a method that accepts the event's
    /// value goes before one without parameters; empty brackets, as in "Play()", leave only the
    /// latter.
    /// </summary>
    private BoundCall MakeCall(EngineObject target, string name, int at, ReadOnlySpan<char> constant, int open, int constantAt, Type? value)
    {
        MethodInfo? fallback = null;
        foreach (MethodInfo method in target.GetType().GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            if (method.Name != name && !IsSetterOf(method, name)) continue;
            ParameterInfo[] parameters = method.GetParameters();
            if (constant.Length > 0)
            {
                if (parameters.Length == 1)
                    return new BoundCall(target, method, [_values.Read(parameters[0].ParameterType, constant, constantAt)]);
            }
            else if (parameters.Length == 1 && open < 0 && value is not null && parameters[0].ParameterType.IsAssignableFrom(value))
                return new BoundCall(target, method, null);
            else if (parameters.Length == 0) fallback = method;
        }
        if (fallback is not null) return new BoundCall(target, fallback, []);
        // Setters have special names, so the hint offers ordinary methods only.
        IEnumerable<string> names = target.GetType()
            .GetMethods(BindingFlags.Instance | BindingFlags.Public)
            .Where(static m => !m.IsSpecialName)
            .Select(static m => m.Name);
        string taken = constant.Length > 0 ? "one value" : value is null || open >= 0 ? "nothing" : $"a {value.Name} or nothing";
        throw new TreeException(at,
            $"{target.GetType().Name} has no public method {name} that takes {taken}{NearestName.Hint(name, names)}");
    }
}
