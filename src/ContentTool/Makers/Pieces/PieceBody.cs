using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>Writes a piece's body: its meshes, and the template in which the game finds its parts by name.</summary>
internal static class PieceBody
{
    public static IEnumerable<MadeFile> Files(string folder, string name, Piece piece)
    {
        TreeWriter tree = new TreeWriter(folder + name).Line(0, $"{name} layer LandObj");
        int number = 0;
        foreach (IGrouping<string, (string Name, Surface Surface, Model Model)> part in piece.Parts.GroupBy(static part => part.Name))
        {
            bool isSingle = part.Count() == 1, hasName = part.Key.Length > 0;
            string place = At(piece.Middle) + (part.Key == StartShapes.ForFive ? " off" : "");
            if (hasName && !isSingle) tree.Line(1, $"{part.Key} layer LandObj{place}");
            foreach ((_, Surface surface, Model model) in part)
            {
                string mesh = $"pieces/{name}/{++number}";
                string shown = $"| MeshRenderer Mesh={mesh} SharedMaterials=[{piece.Material(surface)}]";
                if (!hasName) tree.Line(1, $"Part{number} layer LandObj{place} {shown}");
                else if (isSingle) tree.Line(1, $"{part.Key} layer LandObj{place} {shown}");
                else tree.Line(2, $"Part{number} layer LandObj {shown}");
                yield return new MadeFile($"meshes/{mesh}.mesh", MeshFormat.Encode(Handover.ToMesh(mesh, model)));
            }
        }
        foreach (Arena.Mover mover in piece.Movers)
        {
            string mesh = $"pieces/{name}/{++number}", size = mover.Size == 1 ? "" : $" scale {Number(mover.Size)}";
            tree.Line(1, $"Part{number} layer LandObj{At(mover.Place + piece.Middle)}{Turn(mover.Yaw)}{size}"
                + $" | MeshRenderer Mesh={mesh} SharedMaterials=[{piece.Material(mover.Surface)}]{mover.Words}");
            yield return new MadeFile($"meshes/{mesh}.mesh", MeshFormat.Encode(Handover.ToMesh(mesh, mover.Surface.Mapped(mover.Model))));
        }
        yield return tree.ToFile();
    }

    /// <summary>What wears the colour of the land's owner: the game gives it a material for each team.</summary>
    public static MadeFile Cloth(Piece piece)
    {
        var cloth = new Model();
        foreach ((_, _, Model model) in piece.Parts) cloth.Add(model);
        cloth.Triangles.RemoveAll(corner => cloth.Vertices[corner].Paint.Team == 0);
        cloth.DropHidden();
        string mesh = $"pieces/{piece.Name}/cloth";
        return new MadeFile($"meshes/{mesh}.mesh", MeshFormat.Encode(Handover.ToMesh(mesh, cloth)));
    }
}
