using System.Reflection;

namespace Engine;

/// <summary>The fields of a record that are stored.</summary>
internal static class StoredFields
{
    private static readonly Dictionary<Type, FieldInfo[]> s_all = [];

    public static FieldInfo[] Of(Type type)
    {
        lock (s_all)
        {
            if (s_all.TryGetValue(type, out FieldInfo[]? fields)) return fields;
            var found = new List<FieldInfo>();
            for (Type? t = type; t is not null && t != typeof(object); t = t.BaseType)
                found.InsertRange(0, t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Where(IsStored).OrderBy(static f => f.MetadataToken));
            if (found.Count == 0) throw new NotSupportedException($"{type} has no fields to store.");
            if (found.Find(static f => !IsValue(f.FieldType)) is { } odd) throw new NotSupportedException($"{odd.DeclaringType}.{odd.Name} cannot be stored: a {odd.FieldType.Name} is neither a number, a text, a record nor a list.");
            return s_all[type] = [.. found];
        }
    }

    private static bool IsStored(FieldInfo field) =>
        field.IsDefined(typeof(TemplateFieldAttribute)) || (field.IsPublic && !field.IsInitOnly && !field.IsDefined(typeof(NotInTemplateAttribute)));

    private static bool IsValue(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Char or TypeCode.DateTime or TypeCode.Decimal => false,
        TypeCode.Object => TemplateMember.ElementOf(type) is { } element ? IsValue(element)
            : !type.IsAbstract && !typeof(EngineObject).IsAssignableFrom(type) && !typeof(Delegate).IsAssignableFrom(type) && !typeof(System.Collections.IEnumerable).IsAssignableFrom(type),
        _ => true,
    };
}
