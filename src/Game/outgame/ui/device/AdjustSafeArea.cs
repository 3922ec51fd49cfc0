namespace Vandrix;

/// <summary>The part of the screen that no notch or corner hides.</summary>
public sealed class AdjustSafeArea : Component
{
    /// <summary>In pixels. Windows hide nothing.</summary>
    public static Rect GetSafeArea() => new(0, 0, Application.Screen.Width, Application.Screen.Height);
}
