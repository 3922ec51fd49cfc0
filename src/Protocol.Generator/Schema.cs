using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace ProtocolGenerator;

/// <summary>One message, record or enum of the .proto files.</summary>
internal sealed class TypeDef
{
    public string Name = "";                        // full: structure.Mission.Type
    public bool IsEnum;
    public TypeDef? Parent;
    public readonly List<Field> Fields = new();
    public readonly List<TypeDef> Nested = new();
    public readonly List<(string name, int value)> Members = new();
    public string Short => Name.Substring(Name.LastIndexOf('.') + 1);
}

internal sealed class Field
{
    public int Number;
    public string Name = "", Type = "", Default = "";
    public bool Repeated;
    public TypeDef? Ref;                            // the record or enum it holds, null for a scalar
}

/// <summary>Reads the subset of proto2 that the schema uses: package, message, enum, optional, repeated, default.</summary>
internal static class Schema
{
    private static readonly Regex Token = new(@"//[^\n]*|""[^""]*""|[\w.\-]+|[{}=;\[\],]", RegexOptions.Compiled);

    public static List<TypeDef> Parse(IEnumerable<string> files)
    {
        var all = new Dictionary<string, TypeDef>();
        foreach (string text in files) ParseFile(text, all);
        foreach (TypeDef type in all.Values)
            foreach (Field field in type.Fields) field.Ref = Find(field.Type, type, all);
        return all.Values.ToList();
    }

    private static void ParseFile(string text, Dictionary<string, TypeDef> all)
    {
        string package = "";
        TypeDef? inside = null;
        var words = new List<string>();
        foreach (Match match in Token.Matches(text))
        {
            string word = match.Value;
            if (word.StartsWith("//")) continue;
            if (word == "{")
            {
                var type = new TypeDef { Name = (inside?.Name ?? package) + "." + words[1], IsEnum = words[0] == "enum", Parent = inside };
                inside?.Nested.Add(type);
                all.Add(type.Name, type);
                inside = type;
                words.Clear();
            }
            else if (word == "}") inside = inside!.Parent;
            else if (word == ";")
            {
                if (words[0] == "package") package = words[1];
                else if (inside is { IsEnum: true }) inside.Members.Add((words[0], int.Parse(words[2])));
                else if (inside != null)
                    inside.Fields.Add(new Field
                    {
                        Repeated = words[0] == "repeated",
                        Type = words[1],
                        Name = words[2],
                        Number = int.Parse(words[4]),
                        Default = words.Count > 5 ? words[8] : "",
                    });
                words.Clear();
            }
            else words.Add(word);
        }
    }

    private static TypeDef? Find(string name, TypeDef from, Dictionary<string, TypeDef> all)
    {
        for (string scope = from.Name; ; scope = scope.Substring(0, scope.LastIndexOf('.')))
        {
            if (all.TryGetValue(scope + "." + name, out var found)) return found;
            if (scope.IndexOf('.') < 0) return all.TryGetValue(name, out found) ? found : null;
        }
    }
}
