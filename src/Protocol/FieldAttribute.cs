namespace Protocol;

/// <summary>The number of a property's field, and whether the field is required (none of this protocol is).</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FieldAttribute(int number) : Attribute
{
    public int Number => number;
    public bool IsRequired { get; init; }
}
