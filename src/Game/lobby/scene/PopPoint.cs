namespace Vandrix;

/// <summary>Where a hero appears in the lounge.</summary>
public readonly record struct PopPoint(Vector3 Pos, Quaternion Rot);
