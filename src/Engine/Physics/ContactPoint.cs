namespace Engine;

/// <summary>One point of a touch.</summary>
/// <param name="Normal">towards the one who is told</param>
/// <param name="Separation">below 0 where the two overlap</param>
public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal, float Separation);
