namespace Engine;

/// <summary>Where a particle has hit something, in the world.</summary>
public readonly record struct ParticleHit(SceneObject Object, Vector3 Point, Vector3 Normal, Vector3 Velocity);
