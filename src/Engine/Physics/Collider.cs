namespace Engine;

/// <summary>A shape that others touch.</summary>
public abstract class Collider : Component;
