namespace Vandrix;

/// <summary>A place on a surface of the real room, and how that surface lies.</summary>
public readonly record struct ArPose(Vector3 Position, Quaternion Rotation)
{
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
}
