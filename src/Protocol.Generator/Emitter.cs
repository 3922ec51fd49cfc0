using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace ProtocolGenerator;

/// <summary>Writes the C# of the schema's types: properties, Write and Read of each record, the members of each enum.</summary>
internal static class Emitter
{
    /// <summary>The records that carry one message of their channel, each message under its id.</summary>
    private static readonly string[] Envelopes =
    [
        "packet.Rpc", "datagram.Data", "lobbypacket.LbyRpc", "lobbydatagram.LbyData", "httppacket.HttpRpc", "stagemakerpacket.StageMakerRpc",
    ];

    public static string Package(string name, IEnumerable<TypeDef> types, Dictionary<string, (int id, string envelope)> ids)
    {
        var code = new StringBuilder($"#nullable enable\nusing System.Collections.Generic;\nusing Protocol;\n\nnamespace {name};\n\n");
        foreach (TypeDef type in types) Type(code, type, ids, "");
        return code.ToString();
    }

    /// <summary>The id of each message class, and the envelope that it travels in.</summary>
    public static Dictionary<string, (int id, string envelope)> MessageIds(IEnumerable<TypeDef> types) =>
        (from type in types where Envelopes.Contains(type.Name) from field in type.Fields where field.Ref != null select (type, field))
        .ToDictionary(pair => pair.field.Ref!.Name, pair => (pair.field.Number, pair.type.Name));

    private static void Type(StringBuilder code, TypeDef type, Dictionary<string, (int id, string envelope)> ids, string indent)
    {
        void Line(string text) => code.Append(indent).Append(text).Append('\n');
        if (type.IsEnum)
        {
            Line($"public enum {type.Short} {{ {string.Join(", ", type.Members.Select(member => $"{member.name} = {member.value}"))} }}\n");
            return;
        }
        bool envelope = Envelopes.Contains(type.Name);
        var messages = type.Fields.Where(field => envelope && field.Ref != null).ToList();
        var fields = type.Fields.Except(messages).ToList();
        ids.TryGetValue(type.Name, out var message);
        string answer = type.Name.Replace(".Req", ".Res");
        string role = message.id == 0 ? "" : answer != type.Name && ids.ContainsKey(answer)
            ? $", IRequest<global::{message.envelope}, global::{answer}>" : $", IMessage<global::{message.envelope}>";

        Line($"public sealed partial class {type.Short} : {(envelope ? "Envelope" : "Record")}{role}");
        Line("{");
        foreach (TypeDef nested in type.Nested) Type(code, nested, ids, indent + "    ");
        foreach (Field field in fields) Line($"    [Field({field.Number})] {Property(field)}");
        foreach (Field field in messages)
            Line($"    [Field({field.Number})] public {TypeName(field)}? {field.Name} {{ get => Get({field.Number}) as {TypeName(field)}; set => Set({field.Number}, value); }}");
        if (message.id != 0) Line($"    public override int GetMessageId() => {message.id};");

        Line("\n    public override void Write(WireWriter writer)".Replace("\n", "\n" + indent));
        Line("    {");
        foreach (Field field in fields.OrderBy(field => field.Number)) Line($"        {WriteCall(field)};");
        if (envelope) Line("        WriteMessages(writer);");
        Line("        writer.Unknown(this);");
        Line("    }\n");

        Line("    public override void Read(ref WireReader reader)");
        Line("    {");
        Line("        while (reader.Next())");
        Line("            switch (reader.Field)");
        Line("            {");
        foreach (Field field in fields) Line($"                case {field.Number}: {ReadCall(field)}; break;");
        Line($"                default: {(envelope ? "ReadMessage(ref reader)" : "reader.Keep(this)")}; break;");
        Line("            }");
        Line("    }");
        if (envelope)
        {
            string id = fields.Any(field => field.Name == "protocolId") ? " protocolId = message.GetMessageId() " : "";
            Line("\n" + indent + "    /// <summary>A body that carries the one message.</summary>");
            Line($"    public static {type.Short} Of(IMessage<{type.Short}> message) => Carry(new {type.Short} {{{id}}}, message);");
            Line("\n" + indent + "    protected override Record? Create(int id) => id switch");
            Line("    {");
            foreach (Field field in messages) Line($"        {field.Number} => new {TypeName(field)}(),");
            Line("        _ => null,\n    };".Replace("\n", "\n" + indent));
        }
        Line("}\n");
    }

    private static bool IsEnum(Field field) => field.Ref?.IsEnum == true;

    private static string TypeName(Field field) => field.Ref != null ? "global::" + field.Ref.Name
        : field.Type switch { "int32" => "int", "int64" => "long", "uint32" => "uint", "bytes" => "byte[]", _ => field.Type };

    /// <summary>The name of the wire's method for the field: Int32, Text, Record, ...</summary>
    private static string Method(Field field) => field.Ref != null ? IsEnum(field) ? "Int32" : "Record"
        : field.Type switch { "string" => "Text", "uint32" => "UInt32", _ => char.ToUpperInvariant(field.Type[0]) + field.Type.Substring(1) };

    private static string Property(Field field)
    {
        string type = TypeName(field), name = field.Name;
        if (field.Repeated) return $"public List<{type}> {name} => _{name} ??= []; List<{type}>? _{name};";
        if (field.Ref is { IsEnum: false } || field.Type == "bytes") return $"public {type}? {name} {{ get; set; }}";
        string start = field.Type == "string" ? "\"\"" : Default(field);
        return $"public {type} {name} {{ get; set; }}" + (start == "" ? "" : $" = {start};");
    }

    /// <summary>The construction default when it is not the type's zero; an enum's is its first member.</summary>
    private static string Default(Field field) => !IsEnum(field) ? field.Default
        : field.Ref!.Members[0].value == 0 ? "" : $"{TypeName(field)}.{field.Ref.Members[0].name}";

    private static string WriteCall(Field field)
    {
        if (field.Repeated)
            return IsEnum(field) ? $"writer.Enums({field.Number}, _{field.Name}, EnumCheck.Of)" : $"writer.{Method(field)}s({field.Number}, _{field.Name})";
        string cast = IsEnum(field) ? "(int)" : "", unless = Default(field);
        string value = IsEnum(field) ? $"(int)EnumCheck.Of({field.Name})" : field.Name;
        return $"writer.{Method(field)}({field.Number}, {value}{(unless == "" ? "" : $", unless: {cast}{unless}")})";
    }

    private static string ReadCall(Field field)
    {
        if (IsEnum(field))
            return field.Repeated ? $"reader.Enums({field.Name}, EnumCheck.Of)" : $"{field.Name} = EnumCheck.Of(({TypeName(field)})reader.Int32())";
        if (field.Ref != null)
            return field.Repeated ? $"{field.Name}.Add(reader.Record(new {TypeName(field)}()))" : $"{field.Name} = reader.Record({field.Name} ?? new())";
        if (field.Type == "bytes") return $"{field.Name} = reader.Bytes({field.Name})";
        return field.Repeated ? $"reader.{Method(field)}s({field.Name})" : $"{field.Name} = reader.{Method(field)}()";
    }

    /// <summary>One check per enum, which throws for a value that the enum does not declare.</summary>
    public static string EnumChecks(IEnumerable<TypeDef> types)
    {
        var code = new StringBuilder("namespace Protocol;\n\nstatic class EnumCheck\n{\n");
        foreach (TypeDef type in types.Where(type => type.IsEnum))
        {
            var runs = new List<(int first, int last)>();
            foreach (var (_, value) in type.Members)
                if (runs.Count > 0 && runs[runs.Count - 1].last == value - 1) runs[runs.Count - 1] = (runs[runs.Count - 1].first, value);
                else runs.Add((value, value));
            string declared = string.Join(" or ", runs.Select(run => run.first == run.last ? $"{run.first}" : $">= {run.first} and <= {run.last}"));
            string name = "global::" + type.Name;
            code.Append($"    public static {name} Of({name} value) => (int)value is {declared} ? value : throw new EnumException(typeof({name}), (int)value);\n");
        }
        return code.Append("}\n").ToString();
    }

    /// <summary>Every protocol type; its place in the list is its key.</summary>
    public static string Types(IEnumerable<TypeDef> types) => "namespace Protocol;\n\nstatic class ProtocolTypes\n{\n    public static System.Type[] All() =>\n    [\n"
        + string.Concat(types.OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => $"        typeof(global::{type.Name}),\n")) + "    ];\n}\n";
}
