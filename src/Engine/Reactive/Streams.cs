namespace Engine.Reactive;

/// <summary>Streams on the game's clocks.</summary>
public static class Streams
{
    internal static void FramePass() { }
}
