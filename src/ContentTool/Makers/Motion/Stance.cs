namespace Vandrix.ContentTool;

/// <summary>A solved pose: the world rotation of every bone against the bind pose, and the places of the joints.</summary>
public sealed class Stance(Rig rig)
{
    public Quaternion[] Turns { get; } = Enumerable.Repeat(Quaternion.Identity, rig.Bones.Count).ToArray();
    public Vector3[] Places { get; } = new Vector3[rig.Bones.Count];
    public int Mood { get; set; } = 1;

    /// <summary>Where the right thumb points, seen from its forearm.</summary>
    public Vector3 Thumb { get; set; }

    /// <summary>The same stance with another face.</summary>
    public Stance With(string mood)
    {
        var other = (Stance)MemberwiseClone();
        other.Mood = FaceSheet.Id(mood);
        return other;
    }

    public Vector3 LocalPlace(int bone)
    {
        int parent = rig.Bones[bone].Parent;
        return parent < 0 ? Places[bone] : Vector3.Transform(Places[bone] - Places[parent], Quaternion.Conjugate(Turns[parent]));
    }

    public Quaternion LocalTurn(int bone) =>
        rig.Bones[bone].Parent is >= 0 and var parent
            ? Quaternion.Normalize(Quaternion.Conjugate(Turns[parent]) * Turns[bone])
            : Turns[bone];

    public Matrix4x4[] Matrices() =>
        [.. rig.Bones.Select((bone, i) =>
            Matrix4x4.CreateTranslation(-bone.Position) * Matrix4x4.CreateFromQuaternion(Turns[i]) * Matrix4x4.CreateTranslation(Places[i]))];
}
