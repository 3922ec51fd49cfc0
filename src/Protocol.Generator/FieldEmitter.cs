using System.Linq;

namespace Protocol.Generator;

/// <summary>The C# of one field: its property and its part in Write and Read.</summary>
internal static class FieldEmitter
{
    public static string TypeName(SchemaField field) => field.Holds != null ? "global::" + field.Holds.Name
        : field.Type switch { "int32" => "int", "int64" => "long", "uint32" => "uint", "bytes" => "byte[]", _ => field.Type };

    /// <summary>
    /// The property and its field. Write and Read use the field: before code is optimised, each property they touch is one more method to
    /// compile.
    /// </summary>
    public static string Property(SchemaField field)
    {
        string type = TypeName(field), name = field.Name;
        if (field.Repeated) return $"public List<{type}> {name} => _{name} ??= []; private List<{type}>? _{name};";
        if (field.HoldsRecord || field.Type == "bytes") type += "?";
        string start = field.Type == "string" ? "\"\"" : Default(field);
        return $"public {type} {name} {{ get => _{name}; set => _{name} = value; }} private {type} _{name}{(start == "" ? "" : " = " + start)};";
    }

    /// <summary>
    /// The statement that writes the field. Sub-records are called themselves: one method for all classes would cost each an indirect call.
    /// </summary>
    public static string Write(SchemaField field)
    {
        string name = "_" + field.Name;
        if (field.HoldsRecord) return field.Repeated
            ? $"foreach (var item in CollectionsMarshal.AsSpan({name})) {{ int start = writer.Enter({field.Number}, item); item.Write(writer); writer.Leave(start); }}"
            : $"if ({name} != null) {{ int start = writer.Enter({field.Number}, {name}); {name}.Write(writer); writer.Leave(start); }}";
        if (field.Repeated) return $"writer.{Method(field)}s({field.Number}, {name}{(field.HoldsEnum ? ", EnumCheck.Of" : "")});";
        string value = field.HoldsEnum ? $"(int)EnumCheck.Of({name})" : name;
        string unless = Default(field) is "" ? "" : $", unless: {(field.HoldsEnum ? "(int)" : "")}{Default(field)}";
        return $"writer.{(field.HoldsEnum ? "Int32" : Method(field))}({field.Number}, {value}{unless});";
    }

    /// <summary>The statement that reads the field's value.</summary>
    public static string Read(SchemaField field)
    {
        string name = "_" + field.Name, type = TypeName(field);
        if (field.HoldsRecord) return field.Repeated
            ? $"{{ var item = new {type}(); int end = reader.Enter({Size(field.Holds!)}, ({name} ??= []).Count); item.Read(ref reader); reader.Leave(end); {name}.Add(item); }}"
            : $"{{ int end = reader.Enter({name} == null ? {Size(field.Holds!)} : 0); ({name} ??= new()).Read(ref reader); reader.Leave(end); }}";
        if (field.Repeated) return $"reader.{Method(field)}s({name} ??= []{(field.HoldsEnum ? ", EnumCheck.Of" : "")});";
        if (field.HoldsEnum) return $"{name} = EnumCheck.Of(({type})reader.Int32());";
        return $"{name} = reader.{Method(field)}({(field.Type == "bytes" ? name : "")});";
    }

    /// <summary>The name of the wire's method for the field: Int32, Text, Record, ...</summary>
    private static string Method(SchemaField field) => field.Holds != null ? field.HoldsEnum ? "Enum" : "Record"
        : field.Type switch
        {
            "string" => "Text",
            "uint32" => "UInt32",
            _ => char.ToUpperInvariant(field.Type[0]) + field.Type.Substring(1),
        };

    /// <summary>The construction default where it is not the type's zero; an enum's is its first member.</summary>
    private static string Default(SchemaField field)
    {
        if (!field.HoldsEnum) return field.DefaultText is null or "0" or "false" ? "" : field.DefaultText;
        var (name, value) = field.DefaultText == null
            ? field.Holds!.Members.FirstOrDefault()
            : field.Holds!.Members.Find(member => member.name == field.DefaultText);
        return value == 0 ? "" : $"{TypeName(field)}.{name}";
    }

    /// <summary>The memory that a new record takes, before its texts, lists and sub-records.</summary>
    private static int Size(SchemaType record)
    {
        if (Schema.IsEnvelope(record)) return 128;                   // with its list, which holds only the messages that are set
        const int header = 24;                                       // the object's own 16 bytes and the holder of unknown fields
        return (header + record.Fields.Sum(Size) + 7) / 8 * 8;
    }

    private static int Size(SchemaField field) => field.Repeated || field.HoldsRecord ? 8 : field.Type switch
    {
        "string" or "bytes" or "int64" or "double" => 8,
        "bool" => 1,
        _ => 4,
    };
}
