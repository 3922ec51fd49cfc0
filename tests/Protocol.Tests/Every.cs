/*
 * Collects the concrete record classes from the assembly of Record once, with their marked
 * properties, for the tests that go through them. New and Decode serve callers that know a class
 * just as a Type.
 */
using System.Reflection;

namespace Protocol.Tests;

/// <summary>The protocol's classes and their fields, by reflection.</summary>
internal static class Every
{
    /// <summary>
    /// Sorted, because reflection promises no order and a seeded Random has to pick the same
    /// classes again.
    /// </summary>
    public static readonly Type[] Class = [.. typeof(Record).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Record)) && !type.IsAbstract)
        .OrderBy(type => type.FullName, StringComparer.Ordinal)];

    /// <summary>
    /// Needs Class to be declared above it, since static fields are initialised in the order of the
    /// text.
    /// </summary>
    private static readonly Dictionary<Type,
        PropertyInfo[]> _fields = Class.ToDictionary(type => type,
            type => type.GetProperties().Where(property => property.IsDefined(typeof(FieldAttribute))).ToArray());

    public static PropertyInfo[] FieldOf(Type type) => _fields[type];

    public static int NumberOf(PropertyInfo field) => field.GetCustomAttribute<FieldAttribute>()!.Number;

    public static Record New(Type type) => (Record)Activator.CreateInstance(type)!;

    public static Record Decode(Type type, ReadOnlySpan<byte> message)
    {
        var reader = new WireReader(message);
        Record record = New(type);
        record.Read(ref reader);
        return record;
    }
}
