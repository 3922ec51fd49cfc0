using System.Collections.Generic;

namespace Protocol.Generator;

/// <summary>One message, record or enum of the schema.</summary>
internal sealed class SchemaType(string name, bool isEnum, SchemaType? parent, SchemaPlace place)
{
    public readonly string Name = name;                              // full: structure.Mission.Type
    public readonly bool IsEnum = isEnum;
    public readonly SchemaType? Parent = parent;
    public readonly SchemaPlace Place = place;
    public readonly List<SchemaType> Nested = [];
    public readonly List<SchemaField> Fields = [];                   // of a record
    public readonly List<(string name, int value)> Members = [];     // of an enum

    public string ShortName => Name.Substring(Name.LastIndexOf('.') + 1);
    public string Package => Name.Substring(0, Name.IndexOf('.'));
}
