namespace Engine;

/// <summary>The touch of two solid colliders, as one of them is told.</summary>
public sealed class Collision;
