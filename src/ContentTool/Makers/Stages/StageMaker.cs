namespace Vandrix.ContentTool;

/// <summary>Makes a stage out of its recipe: meshes to see, solids to stand on, its lands, and a template that puts them together.</summary>
internal static class StageMaker
{
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Stages", "Build/Files", "Engine/Assets"];
    private static readonly Dictionary<string, string> s_tints = new() { ["blue"] = "#296BFF", ["red"] = "#FF3852", ["free"] = "#FFF3CF" };

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] files = source.Files("stages", ".txt");
        if (files.Length > 0) yield return new Job("beam", [], s_code, _ => Beam.Make());
        foreach (string file in files)
            yield return new Job("stage " + Path.GetFileNameWithoutExtension(file), [file], s_code, mistakes => Make(new Recipe(file, source.Text(file), mistakes)));
    }

    private static List<MadeFile> Make(Recipe recipe)
    {
        var arena = new Arena(recipe);
        var files = new List<MadeFile>();
        string name = recipe.Name;
        string Add(string part, Mesh mesh)
        {
            files.Add(new MadeFile($"meshes/{name}/{part}.mesh", MeshFormat.Encode(mesh)));
            return $"{name}/{part}";
        }
        TreeWriter tree = new TreeWriter().Line(0, name).Line(1, "Ground");
        int piece = 0;
        foreach (Model model in arena.Pieces.Values)
            tree.Line(2, $"Piece{++piece} | MeshRenderer Mesh={Add($"piece{piece}", Handover.ToMesh(name, model))} SharedMaterials=[stage]");
        tree.Line(1, $"Solid | MeshCollider SharedMesh={Add("solid", arena.Solids.Ground(name))} | NavSurface");
        foreach (Solids.Box box in arena.Solids.Boxes) tree.Line(2, $"Box{TreeWriter.At(box.Center)}{TreeWriter.Turn(box.Yaw)} | BoxCollider Size={TreeWriter.Size(box.Size)}");
        // Heroes stay on the ground; what they throw does not.
        tree.Line(1, $"Fence layer StageCollider | MeshCollider SharedMesh={Add("fence", arena.Solids.Fence(name))}");
        tree.Line(1, "Lands");
        foreach (Land land in arena.Lands.OrderBy(land => land.Id))
        {
            string tint = s_tints[land.Owner];
            tree.Line(2, $"{land.Letter}{TreeWriter.At(land.Place)}");
            tree.Line(3, $"Mark | MeshRenderer Mesh={Add($"land{land.Letter}", Handover.ToMesh(name, land.Model))} SharedMaterials=[stage] Tint={tint}");
            tree.Line(3, $"Beam{TreeWriter.At(new(0, 1.9f, 0))} | MeshRenderer Mesh=beam SharedMaterials=[beam] Tint={tint}");
            if (land.Border.Count > 0) tree.Line(3, $"Border | MeshRenderer Mesh={Add($"border{land.Letter}", Handover.ToMesh(name, land.Border))} SharedMaterials=[stage] Tint={tint}");
        }
        foreach ((string team, int side) in new[] { ("Blue", 1), ("Red", -1) })
        {
            tree.Line(1, team);
            int number = 0;
            foreach ((Vector3 place, float yaw) in arena.Starts.Where(start => start.Place.Z * side < 0)) tree.Line(2, $"{++number}{TreeWriter.At(place)}{TreeWriter.Turn(yaw)}");
        }
        files.Add(new MadeFile($"stage/{name}.tree", tree.ToBytes()));
        return files;
    }
}
