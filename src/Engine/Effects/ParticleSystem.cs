namespace Engine;

/// <summary>Many small pictures that live for a moment.</summary>
public sealed class ParticleSystem : Component
{
    internal static void FramePass() { }
}
