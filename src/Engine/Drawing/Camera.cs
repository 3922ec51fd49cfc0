namespace Engine;

/// <summary>A view of the scene.</summary>
public sealed class Camera : Component;
