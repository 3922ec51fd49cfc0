/*
 * Keeps, for each type asked for, the members that a template can set, found by reflection. Of
 * builds one instance per type under a lock and shares it; its dictionary does not change after
 * the constructor, so Find takes no lock.
 */
using System.Reflection;

namespace Engine;

/// <summary>What templates can set on a component class or a record.</summary>
internal sealed class ComponentClass
{
    private static readonly Dictionary<Type, ComponentClass> s_all = [];
    private readonly Dictionary<string, TemplateMember> _members = [];
    private readonly Dictionary<string, TemplateMember>.AlternateLookup<ReadOnlySpan<char>> _lookup;

    private ComponentClass(Type type)
    {
        foreach (TemplateMember member in TemplateMember.Of(type)) _members[member.Name] = member;      // a derived class hides its base's
        _lookup = _members.GetAlternateLookup<ReadOnlySpan<char>>();
        Arguments = type.GetCustomAttribute<TemplateArgumentsAttribute>(true)?.Fields ?? [];
        // Taken from the dictionary, not from TemplateMember.Of, so that a required member hidden
        // by another of the same name does not count.
        Required = [.. _members.Values.Where(static m => m.IsRequired)];
    }

    /// <summary>Fields that are set without their names.</summary>
    public IReadOnlyList<string> Arguments { get; }
    public TemplateMember[] Required { get; }
    public IEnumerable<string> Names => _members.Keys;

    public static ComponentClass Of(Type type)
    {
        lock (s_all)
        {
            if (!s_all.TryGetValue(type, out ComponentClass? found)) s_all[type] = found = new ComponentClass(type);
            return found;
        }
    }

    public TemplateMember? Find(ReadOnlySpan<char> name) => _lookup.TryGetValue(name, out TemplateMember? member) ? member : null;
}
