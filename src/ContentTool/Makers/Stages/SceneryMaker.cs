namespace Vandrix.ContentTool;

/// <summary>Makes what is only looked at out of a stage's parts: a template for each "thing" of a recipe, of the lines below it.</summary>
internal static class SceneryMaker
{
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Stages", "Build/Files", .. MakersCode.Meshes];

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Files("scenery", ".txt").Select(file =>
        new Job("scenery " + Path.GetFileNameWithoutExtension(file), [file], s_code,
            mistakes => Make(new Recipe(file, source.Text(file), mistakes))));

    private static List<MadeFile> Make(Recipe recipe)
    {
        if (recipe.Lines is [{ Part: not "thing" } stray, ..]) stray.Mistake("a thing comes first");
        var files = new List<MadeFile>();
        foreach ((int at, RecipeLine head) in recipe.Lines.Index().Where(static line => line.Item.Part == "thing"))
        {
            head.CheckAllAsked();
            var arena = new Arena(recipe, recipe.Lines.Skip(at + 1).TakeWhile(static line => line.Part != "thing"));
            files.AddRange(FilesOf("scenery/" + head.Style, arena));
        }
        return files;
    }

    private static IEnumerable<MadeFile> FilesOf(string path, Arena arena)
    {
        TreeWriter tree = TreeWriter.Begin(path);
        foreach ((int i, ((Surface surface, _, _), Model model)) in arena.Pieces.Where(static piece => piece.Value.Count > 0).Index())
        {
            string mesh = $"{path}/piece{i + 1}";
            tree.Line(1, $"{surface}{i + 1} | MeshRenderer Mesh={mesh} SharedMaterials=[{surface.Material()}]");
            yield return new MadeFile($"meshes/{mesh}.mesh", MeshFormat.Encode(Handover.ToMesh(mesh, surface.Mapped(model))));
        }
        yield return tree.ToFile();
    }
}
