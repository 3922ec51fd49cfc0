namespace Vandrix;

/// <summary>Gives its object's renderer a cube or a ball of one colour, a unit across.</summary>
public sealed class PlainShape : Component
{
    public Color m_color = Color.White;
    public bool m_isRound;

    protected override void CreationStep()
    {
        MeshRenderer renderer = GetComponent<MeshRenderer>()!;
        renderer.Mesh = m_isRound ? Mesh.Sphere : Mesh.Cube;
        renderer.Material!.SetColor(Shader.PropertyId("_Color"), m_color);
    }
}
