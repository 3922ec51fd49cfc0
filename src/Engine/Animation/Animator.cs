namespace Engine;

/// <summary>Moves a figure by the states of its controller.</summary>
public sealed class Animator : Component
{
    internal static void FramePass() { }
}
