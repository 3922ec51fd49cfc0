namespace Protocol.Generator;

/// <summary>One field of a record.</summary>
internal sealed class SchemaField(string name, int number, string type, bool repeated, string? defaultText, SchemaPlace place)
{
    public readonly string Name = name, Type = type;
    public readonly int Number = number;
    public readonly bool Repeated = repeated;
    public readonly string? DefaultText = defaultText;               // as the schema writes it
    public readonly SchemaPlace Place = place;

    /// <summary>The record or enum that the field holds; null for a scalar.</summary>
    public SchemaType? Holds;

    public bool HoldsEnum => Holds is { IsEnum: true };
    public bool HoldsRecord => Holds is { IsEnum: false };
}
