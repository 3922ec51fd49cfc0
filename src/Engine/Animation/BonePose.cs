namespace Engine;

/// <summary>The local place of one bone.</summary>
internal struct BonePose
{
    public Quaternion Rotation;
    public Vector3 Position, Scale;

    public static BonePose None => new() { Rotation = Quaternion.Identity, Scale = Vector3.One };
}

/// <summary>Which parts of a bone's place some clip moves.</summary>
[Flags]
internal enum Channels : byte { None = 0, Position = 1, Rotation = 2, Scale = 4 }
