namespace Engine;

/// <summary>A public field that holds run-time state: templates cannot set it and copies start without it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotInTemplateAttribute : Attribute;
