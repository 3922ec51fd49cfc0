/*
 * Finds by reflection which fields of a type are stored, under what names and in what order, and
 * remembers the answer. Of climbs through the base classes, picks fields with IsStored, refuses
 * types that fail IsValue and names the rest with NameOf. ObjectJsonWriter follows this order and
 * ObjectJsonReader looks fields up by name, so a change here changes the stored form.
 */
using System.Reflection;

namespace Engine;

/// <summary>A field of a record that is stored.</summary>
internal sealed record StoredField(string Name, FieldInfo Field)
{
    public Type Type => Field.FieldType;
}

/// <summary>The fields that are stored, by type, in the order of their declaration.</summary>
internal static class StoredFields
{
    /// <summary>
    /// DeclaredOnly, because Of visits each base class itself; inherited public fields would
    /// otherwise turn up twice.
    /// </summary>
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly Dictionary<Type, StoredField[]> s_all = [];

    public static StoredField[] Of(Type type)
    {
        // Callers share the remembered array and must not change it.
        lock (s_all)
        {
            if (s_all.TryGetValue(type, out StoredField[]? fields)) return fields;
            var found = new List<FieldInfo>();
            // Each base class goes in front of what was found so far. GetFields promises no order,
            // so the metadata token, which follows the declaration, sets it.
            for (Type? t = type; t is not null && t != typeof(object); t = t.BaseType)
                found.InsertRange(0, t.GetFields(Declared).Where(IsStored).OrderBy(static f => f.MetadataToken));
            if (found.Count == 0) throw new NotSupportedException($"{type} has no fields to store.");
            if (found.Find(static f => !IsValue(f.FieldType)) is { } odd)
                throw new NotSupportedException($"{odd.DeclaringType}.{odd.Name} cannot be stored: a {odd.FieldType.Name} is neither a number, a text, a record nor a list.");
            return s_all[type] = [.. found.Select(static f => new StoredField(NameOf(f), f))];
        }
    }

    /// <summary>
    /// The attribute admits private and read-only fields too. Without it a field must be public and
    /// writable, or hold an automatic property of a struct.
    /// </summary>
    private static bool IsStored(FieldInfo field) =>
        field.IsDefined(typeof(TemplateFieldAttribute))
            || (field.IsPublic && !field.IsInitOnly && !field.IsDefined(typeof(NotInTemplateAttribute)))
        || (field.DeclaringType!.IsValueType && field.Name[0] == '<');          // a colour's parts are properties

    /// <summary>"&lt;R&gt;k__BackingField" holds the property R.</summary>
    private static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    /// <summary>
    /// A list is judged by its elements, at any depth. A record's own fields are checked only when
    /// Of is called for its type. Abstract types are refused, as the reader could not create them,
    /// and so are collections that ElementOf does not know.
    /// </summary>
    private static bool IsValue(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Char or TypeCode.DateTime or TypeCode.Decimal => false,
        TypeCode.Object => TemplateMember.ElementOf(type) is { } element ? IsValue(element)
            : !type.IsAbstract
                && !typeof(EngineObject).IsAssignableFrom(type)
                && !typeof(Delegate).IsAssignableFrom(type)
                && !typeof(System.Collections.IEnumerable).IsAssignableFrom(type),
        _ => true,
    };
}
