namespace Vandrix.ContentTool;

/// <summary>Where shapes are put: the space in which their measures count, and the bones that carry them.</summary>
/// <param name="Bone">the one that a further bone would hang on</param>
public sealed record Mount(Matrix4x4 Place, int Bone, Func<Vector3, Skin> Skin)
{
    public Mount(Matrix4x4 place, int bone) : this(place, bone, _ => new Skin(bone)) { }

    /// <summary>Moved, turned and sized as a line tells.</summary>
    public Mount Moved(RecipeLine line) => this with { Place = Joiner.PlaceOf(line) * Place };
}
