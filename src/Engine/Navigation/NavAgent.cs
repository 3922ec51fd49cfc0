namespace Engine;

/// <summary>Finds ways over the navigation mesh.</summary>
public sealed class NavAgent : Component
{
    internal static void FramePass() { }
}
