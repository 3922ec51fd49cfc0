using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>
/// Writes what a piece is without its body: the space that it takes, what heroes stand on and run against, and where other pieces join it.
/// </summary>
internal static class PieceItem
{
    private const int FirstLandId = 11;

    /// <summary>Beyond the foot of a slope and its top, blocks begin.</summary>
    private const string SlopeJoins = "GROUND_SLOPE";

    public static MadeFile Of(string path, Piece piece)
    {
        Vector3 middle = piece.Middle + new Vector3(0, piece.Size.Y / 2, 0);
        TreeWriter tree = new TreeWriter(path).Line(0, $"{piece.Name} layer UI_3D").Line(1, $"+ {ClassOf(piece)}")
            .Line(1, $"+ BoxCollider Size={Size(piece.Size)} Center={Size(middle)}");
        if (piece.Kind == Piece.Slope) AddRamp(tree, piece);
        else if (piece.Kind == Piece.Eraser) AddBody(tree, piece);
        else if (piece.Boxes.Count == 0 && piece.Kind is not (Piece.Passing or Piece.Start))
            tree.Line(1, $"Solid{At(middle)} | BoxCollider Size={Size(piece.Size)}");
        foreach (Solids.Box box in piece.Boxes)
            tree.Line(1, $"Solid{At(box.Center + piece.Middle)}{Turn(box.Yaw)} | BoxCollider Size={Size(box.Size)}");
        if (piece.Kind == Piece.Start) AddStart(tree, piece);
        foreach ((Vector3 place, string joins) in JointsOf(piece))
            tree.Line(1, $"Joint{At(place)} | KyStageMakerStageItemConnector connectableTo={joins} connectableFrom={joins}");
        return tree.ToFile();
    }

    /// <summary>The way up a slope is a mesh, since heroes must not meet its steps.</summary>
    public static IEnumerable<MadeFile> Ramp(Piece piece)
    {
        // Computer players keep off what reaches into the next block, even as little as a rounding error.
        const float Inset = 0.002f;
        if (piece.Kind != Piece.Slope) yield break;
        (float x, float foremost, float back, float top) =
            (piece.Size.X / 2 - Inset, piece.Size.Z / 2, Inset - piece.Size.Z / 2, piece.Size.Y);
        Vector3[] foot = [new(-x, 0, foremost), new(x, 0, foremost)];
        Vector3[] crest = [new(-x, top, back), new(x, top, back)], below = [new(-x, 0, back), new(x, 0, back)];
        Vector3[] corners =
        [
            foot[0], foot[1], crest[1], foot[0], crest[1], crest[0], below[0], crest[0], crest[1], below[0], crest[1], below[1],
            foot[0], crest[0], below[0], foot[1], below[1], crest[1], foot[0], below[0], below[1], foot[0], below[1], foot[1],
        ];
        var mesh = new Mesh { Name = piece.Name };
        mesh.Set(
            [.. corners.Select(static corner => new MeshVertex { Position = corner, Normal = Vector3.UnitY })],
            [.. Enumerable.Range(0, corners.Length)]);
        yield return new MadeFile($"meshes/pieces/{piece.Name}/ramp.mesh", MeshFormat.Encode(mesh));
    }

    private static string ClassOf(Piece piece) => piece.Kind switch
    {
        Piece.Ground or Piece.Passing => "KyStageMakerStageItemGround",
        Piece.Wall => "KyStageMakerStageItemWall",
        Piece.Slope => "KyStageMakerStageItemSlope frontCollider=Foot",
        Piece.Land => $"KyStageMakerStageItemLandPoint m_landPointNo={FirstLandId + piece.Number} m_pfbAreaFx=StageMaker/LandAreaFx",
        Piece.Start =>
            "KyStageMakerStageItemRespawnArea invincibleArea=Shelter respawnPoint=[Places/1, Places/2, Places/3, Places/4, Places/5]",
        Piece.Eraser => "KyStageMakerStageItemEraser",
        _ => "KyStageMakerStageItemObject",
    };

    private static void AddRamp(TreeWriter tree, Piece piece)
    {
        tree.Line(1, $"Ramp{At(piece.Middle)} | MeshCollider SharedMesh=pieces/{piece.Name}/ramp");
        Vector3 foot = piece.Middle + new Vector3(0, -0.05f, piece.Size.Z / 2);
        tree.Line(1, $"Foot{At(foot)} off | BoxCollider Size={Size(new(piece.Size.X, 0.1f, 0.4f))}");
    }

    private static void AddBody(TreeWriter tree, Piece piece)
    {
        foreach ((int i, (_, Surface surface, _)) in piece.Parts.Index())
            tree.Line(1, $"Body{i + 1} | MeshRenderer Mesh=pieces/{piece.Name}/{i + 1} SharedMaterials=[{piece.Material(surface)}]");
    }

    /// <summary>The first of a team stands in the middle.</summary>
    private static void AddStart(TreeWriter tree, Piece piece)
    {
        tree.Line(1, $"Shelter{At(new(0, piece.Size.Y / 2, 0))} | BoxCollider IsTrigger=true Size={Size(piece.Size)}").Line(1, "Places");
        foreach ((int i, (float x, float z)) in new[] { (0f, 0.4f), (-1.5f, 0f), (1.5f, 0f), (-0.8f, -1.3f), (0.8f, -1.3f) }.Index())
            tree.Line(2, $"{i + 1}{At(new(x, 0.05f, z))}");
    }

    /// <summary>Blocks are joined to slopes along their upper edges, walls to walls at their sides.</summary>
    private static IEnumerable<(Vector3 Place, string Joins)> JointsOf(Piece piece)
    {
        (Vector3 size, Vector3 middle) = (piece.Size, piece.Middle);
        switch (piece.Kind)
        {
            case Piece.Ground:
                for (float x = (1 - size.X) / 2; x < size.X / 2; x++)
                    foreach (float side in (float[])[-1, 1]) yield return (middle + new Vector3(x, size.Y, side * size.Z / 2), "SLOPE");
                for (float z = (1 - size.Z) / 2; z < size.Z / 2; z++)
                    foreach (float side in (float[])[-1, 1]) yield return (middle + new Vector3(side * size.X / 2, size.Y, z), "SLOPE");
                break;
            case Piece.Wall:
                foreach (float side in (float[])[-1, 1])
                {
                    yield return (new Vector3(side / 2, 0.5f, 0), "WALL");
                    yield return (new Vector3(0, 0.5f, side / 2), "WALL");
                }
                break;
            case Piece.Slope:
                yield return (middle + new Vector3(0, 0, size.Z / 2), SlopeJoins);
                yield return (middle + new Vector3(0, size.Y, -size.Z / 2), SlopeJoins);
                foreach (float side in (float[])[-1, 1]) yield return (middle + new Vector3(side * size.X / 2, size.Y / 2, 0), "SLOPE");
                break;
        }
    }
}
