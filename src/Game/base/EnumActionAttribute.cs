namespace Vandrix;

/// <summary>The method's number is a member of an enumeration, for tools that bind calls.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EnumActionAttribute(Type enumType) : Attribute
{
    public Type enumType { get; } = enumType;
}
