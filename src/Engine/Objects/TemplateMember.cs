/*
 * Lists by reflection the members of a class that make up its template data, and reads or writes
 * them on a given object. Of walks the class and its bases, DeclaredBy picks the members of one
 * class, and IsValue decides by type what can be held. Both results are cached, each under its own
 * lock; IsValue's is taken while Of holds the other, so IsValue must not call Of.
 */
using System.Reflection;

namespace Engine;

/// <summary>A field or property that templates can set and copies take along.</summary>
public sealed class TemplateMember
{
    private static readonly Dictionary<Type, TemplateMember[]> s_members = [];
    private static readonly Dictionary<Type, bool> s_isValue = [];
    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private TemplateMember(MemberInfo member, bool isRequired)
    {
        // One of the two is set and the other is null, since DeclaredBy passes on just fields and
        // properties; Get and Set choose by that.
        _field = member as FieldInfo;
        _property = member as PropertyInfo;
        (Name, IsRequired) = (member.Name, isRequired);
        Type = _field?.FieldType ?? _property!.PropertyType;
    }

    public string Name { get; }
    public Type Type { get; }
    public bool IsRequired { get; }

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_field is not null) _field.SetValue(owner, value);
        else _property!.SetValue(owner, value);
    }

    /// <summary>Those of a component class or record, base classes first, in the order of their declaration.</summary>
    public static TemplateMember[] Of(Type type)
    {
        lock (s_members)
        {
            if (s_members.TryGetValue(type, out TemplateMember[]? members)) return members;
            var found = new List<TemplateMember>();
            // Each base class goes in front of what was found: for C derived from B, C's members
            // come in first, then B's before them. If DeclaredBy throws, nothing is cached, and
            // the next call throws again.
            for (Type? t = type; t is not null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
                found.InsertRange(0, DeclaredBy(t));
            return s_members[type] = [.. found];
        }
    }

    /// <summary>Whether a template can hold it: numbers, texts, structs, engine objects, records, and lists of them.</summary>
    public static bool IsValue(Type type)
    {
        lock (s_isValue)
        {
            if (s_isValue.TryGetValue(type, out bool known)) return known;
            // Arrays and lists are judged by their element, to any depth: a list of int arrays
            // leads to the int array, then to int, a value type, so it passes. The nested call
            // takes the same lock again, which a thread may do.
            return s_isValue[type] = type == typeof(string)
                || typeof(EngineObject).IsAssignableFrom(type)
                || typeof(ICopied).IsAssignableFrom(type)
                || type.IsDefined(typeof(TemplateRecordAttribute), true)
                || (type.IsValueType && !type.IsPointer && !typeof(System.Runtime.InteropServices.GCHandle).Equals(type))
                || (ElementOf(type) is { } element && IsValue(element));
        }
    }

    /// <summary>The element type of an array or list, else null.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsArray
            ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    private static IEnumerable<TemplateMember> DeclaredBy(Type type)
    {
        const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // DeclaredOnly avoids duplicates, as Of visits the base classes itself. Tokens number
        // fields and properties in separate tables, so a class's fields come before its
        // properties.
        foreach (MemberInfo member in type.GetMembers(All).OrderBy(static m => m.MetadataToken))
        {
            var mark = member.GetCustomAttribute<TemplateFieldAttribute>();
            bool isTaken = member switch
            {
                FieldInfo field => mark is not null || IsTakenUnmarked(field),
                PropertyInfo => mark is not null,
                _ => false,
            };
            if (!isTaken) continue;
            var result = new TemplateMember(member, mark?.Required ?? false);
            // Just marked members can fail here; an unmarked field of such a type has already been
            // passed over.
            if (!IsValue(result.Type))
                throw new InvalidOperationException(
                    $"{type.Name}.{member.Name} is a template field, but its type {result.Type.Name} is no template value.");
            yield return result;
        }
    }

    private static bool IsTakenUnmarked(FieldInfo field) =>
        field.IsPublic && !field.IsInitOnly && IsValue(field.FieldType) && !field.IsDefined(typeof(NotInTemplateAttribute));
}
