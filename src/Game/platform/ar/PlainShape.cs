namespace Vandrix;

/// <summary>Gives its object's renderer a cube or a ball, a unit across.</summary>
public sealed class PlainShape : Component
{
    public bool m_isRound;

    protected override void CreationStep() => GetComponent<MeshRenderer>()!.Mesh = m_isRound ? Mesh.Sphere : Mesh.Cube;
}
