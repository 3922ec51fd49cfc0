namespace Vandrix;

/// <summary>A box of the floor that heroes walk on.</summary>
public sealed record KyStageMakerGroundCollisionItem(Vector3 center, Vector3 size);

/// <summary>A box of a wall. Outer ones reach up to what stands above them.</summary>
public sealed record KyStageMakerWallCollisionItem(Vector3 center, Vector3 size, bool isOuterWall);

/// <summary>A box that keeps heroes from leaving the stage.</summary>
public sealed record KyStageMakerOutsideCollisionItem(Vector3 center, Vector3 size);
