namespace Engine;

/// <summary>The solid world.</summary>
public static class Physics
{
    internal static void Simulate(float step) { }
}
