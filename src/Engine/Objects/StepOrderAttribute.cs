namespace Engine;

/// <summary>When the steps of a component class run among the others of a pass: lower first, 0 if absent.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order => order;
}
