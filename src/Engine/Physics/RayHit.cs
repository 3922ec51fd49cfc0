namespace Engine;

/// <summary>What a query has met. Without a hit it is empty.</summary>
/// <param name="Normal">out of the surface, against the query</param>
public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject SceneObject => Collider.SceneObject;
}
