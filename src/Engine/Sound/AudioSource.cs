namespace Engine;

/// <summary>Plays a sound at its object's place.</summary>
public sealed class AudioSource : Component
{
    internal static void FramePass() { }
}
