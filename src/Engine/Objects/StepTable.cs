/*
 * Finds by reflection which steps a component class overrides and where it stands in the order,
 * and keeps the answer per class for later calls.
 */
using System.Reflection;

namespace Engine;

[Flags]
internal enum Steps
{
    None = 0, Frame = 1, AfterFrame = 2, Fixed = 4, Trigger = 8, Collision = 16, ParticleCollision = 32, RootMotion = 64, BeforeRender = 128, Draw = 256, Panel = 512,
}

/// <summary>Which steps a component class overrides, looked up once per class, and its place in the order.</summary>
internal readonly record struct StepTable(Steps Steps, int Order)
{
    private static readonly Dictionary<Type, StepTable> s_tables = [];

    /// <summary>
    /// Matched by text, so a step method renamed in Component must be renamed here too, or its step
    /// is silently left out. Methods that share a flag count as one: overriding TriggerExitStep
    /// alone sets Trigger.
    /// </summary>
    private static readonly (string Method, Steps Step)[] s_methods =
    [
        ("FrameStep", Steps.Frame), ("AfterFrameStep", Steps.AfterFrame), ("FixedStep", Steps.Fixed),
        ("TriggerEnterStep", Steps.Trigger), ("TriggerStayStep", Steps.Trigger), ("TriggerExitStep", Steps.Trigger),
        ("CollisionEnterStep", Steps.Collision), ("CollisionStayStep", Steps.Collision), ("CollisionExitStep", Steps.Collision),
        ("ParticleCollisionStep", Steps.ParticleCollision), ("RootMotionStep", Steps.RootMotion), ("BeforeRenderStep", Steps.BeforeRender),
        ("PanelStep", Steps.Panel),
    ];

    public static StepTable Of(Type type)
    {
        if (s_tables.TryGetValue(type, out StepTable table)) return table;
        var steps = Steps.None;
        foreach ((string method, Steps step) in s_methods)
        {
            MethodInfo? found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
            // A method that nobody overrides is still found, but as declared by Component; an
            // override in a class between counts too.
            if (found is not null && found.DeclaringType != typeof(Component)) steps |= step;
        }
        if (typeof(IDrawn).IsAssignableFrom(type)) steps |= Steps.Draw;
        // A subclass without the attribute takes the order of its base class.
        int order = type.GetCustomAttribute<StepOrderAttribute>(true)?.Order ?? 0;
        return s_tables[type] = new StepTable(steps, order);
    }
}
