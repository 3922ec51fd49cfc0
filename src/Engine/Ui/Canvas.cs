namespace Engine.Ui;

/// <summary>The surface that interface objects are drawn on.</summary>
public sealed class Canvas : Component
{
    internal static void LayOutNow() { }
}
