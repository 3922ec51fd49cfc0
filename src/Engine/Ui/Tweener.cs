namespace Engine.Ui;

/// <summary>Changes a value over time.</summary>
public abstract class Tweener : Component
{
    internal static void FramePass() { }
}
