using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using Protocol;
using structure;

namespace Vandrix;

/// <summary>Between the protocol's places and the engine's, and messages as readable text.</summary>
public static class KyProtoHelper
{
    public static Vector3 ToEngineStructure(Position position) => new(position.x, position.y, position.z);
    public static Quaternion ToEngineStructure(Rotation value) => new(value.x, value.y, value.z, value.w);
    public static Position ToProto(Vector3 value) => new() { x = value.X, y = value.Y, z = value.Z };
    public static Rotation ToProto(Quaternion value) => new() { x = value.X, y = value.Y, z = value.Z, w = value.W };

    /// <summary>Whether a dump shows the value in one line.</summary>
    public static bool IsSimpleType(Type type) => type.IsValueType || type == typeof(string);

    /// <summary>A line for each field, and what a message holds indented below it. What is absent has none.</summary>
    /// <param name="depth">0 for the whole message</param>
    public static string DumpAsString(object message, int depth)
    {
        var text = new StringBuilder();
        string indent = new(' ', Math.Max(0, depth) * 2);
        foreach (PropertyInfo property in message.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            // A field that cannot be read leaves the others readable.
            try { text.Append(DumpField(property, property.GetValue(message), indent, depth)); }
            catch (Exception) { }
        }
        return text.ToString();
    }

    private static string DumpField(PropertyInfo property, object? value, string indent, int depth)
    {
        if (value is null)
            return property.GetCustomAttribute<FieldAttribute>() is { IsRequired: false } ? "" : $"{indent}{property.Name}: null\n";
        if (value is string or not IEnumerable) return DumpValue(property.Name, value, indent, depth);
        return string.Concat(((IEnumerable)value).Cast<object>().Select(element => DumpValue(property.Name, element, indent, depth)));
    }

    private static string DumpValue(string name, object value, string indent, int depth)
    {
        if (!IsSimpleType(value.GetType())) return $"{indent}{name} {{\n{DumpAsString(value, depth + 1)}{indent}}}\n";
        string shown = value is string word ? $"\"{word}\"" : Convert.ToString(value, CultureInfo.InvariantCulture)!;
        return $"{indent}{name}: {shown}\n";
    }
}
