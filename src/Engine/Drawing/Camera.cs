namespace Engine;

/// <summary>A view of the scene.</summary>
public sealed class Camera : Component
{
    public Vector3 WorldToScreenPoint(Vector3 point) => throw new NotSupportedException();
    public (Vector3 Origin, Vector3 Direction) ScreenPointToRay(Vector2 point) => throw new NotSupportedException();
}
