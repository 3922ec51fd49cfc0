namespace Engine;

/// <summary>Plays clips on a tree of objects, without states.</summary>
public sealed class ClipPlayer : Component
{
    internal static void FramePass() { }
}
