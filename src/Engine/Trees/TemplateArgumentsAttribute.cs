namespace Engine;

/// <summary>The template fields of a component that a `.tree` file sets without their names, in this order.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateArgumentsAttribute(params string[] fields) : Attribute
{
    public IReadOnlyList<string> Fields => fields;
}
