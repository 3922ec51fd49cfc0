namespace Protocol;

/// <summary>A value that its protocol enum does not declare, met on reading or on writing.</summary>
public sealed class EnumException(Type type, int value) : WireException($"{type.FullName} has no member {value}")
{
    public Type EnumType => type;
    public int Value => value;
}
