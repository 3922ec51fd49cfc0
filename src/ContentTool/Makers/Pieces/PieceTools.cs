namespace Vandrix.ContentTool;

/// <summary>The meshes of the builder's tools: the frame around a piece, and how far a land reaches up.</summary>
internal static class PieceTools
{
    private const float LandRadius = 2.3f, LandTop = 8;

    public static IEnumerable<MadeFile> Make()
    {
        yield return Of("dot", Turned(4, (-0.5f, 0.5f), (0.5f, 0.5f)));
        yield return Of("corner", Turned(4, (-0.045f, 0.06f), (0.045f, 0.06f)));
        yield return Of("reach", Turned(12, (-1, LandRadius), (LandTop, LandRadius)));
    }

    private static Model Turned(int sides, params (float Height, float Radius)[] outline)
    {
        var part = new Part(static _ => default) { Crease = 40 };
        part.Loft(sides, 1, 0, 0,
            [.. outline.Select(static at => new Ring(new(0, at.Height, 0), new(at.Radius, 0, 0), new(0, 0, at.Radius), new Paint(Vector3.One)))]);
        var model = new Model();
        part.AddTo(model);
        return model;
    }

    private static MadeFile Of(string name, Model model) =>
        new($"meshes/pieces/{name}.mesh", MeshFormat.Encode(Handover.ToMesh(name, model)));
}
