namespace Engine;

/// <summary>A plain class that template fields may hold; copies of a template get records of their own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateRecordAttribute : Attribute;
