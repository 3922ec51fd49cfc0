namespace Engine;

/// <summary>
/// A private field, or a property, that templates set and copies take along. Public fields of components and of plain
/// records inside them are template fields without it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TemplateFieldAttribute : Attribute
{
    /// <summary>The check of templates reports an object on which nobody set it.</summary>
    public bool Required { get; init; }
}
