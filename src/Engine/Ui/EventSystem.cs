namespace Engine.Ui;

/// <summary>Turns touches into events of the objects under them.</summary>
public sealed class EventSystem : Component
{
    internal static void Process() { }
}
