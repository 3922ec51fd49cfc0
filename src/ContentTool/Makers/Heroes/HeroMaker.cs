using System.Text;

namespace Vandrix.ContentTool;

/// <summary>
/// Makes a hero out of its recipe: two meshes, the face sheet, all clips, its pictures, and templates that put them together.
/// </summary>
internal static class HeroMaker
{
    public const string Clips = "clips/hero.txt";

    /// <summary>How fine the surfaces are.</summary>
    public const float BattleDetail = 0.6f, MenuDetail = 1;

    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Heroes", "Makers/Motion", "Build/Files"];
    private static readonly string[] s_bodyCode = [.. s_code, .. MakersCode.Meshes];
    private static readonly string[] s_pictureCode = [.. s_code, "Makers/Pictures"];

    public static IEnumerable<Job> Jobs(SourceFolder source, Mistakes mistakes)
    {
        if (!source.Has(Clips)) yield break;
        var book = new ClipBook(Clips, source.Text(Clips), mistakes);
        foreach (string file in source.Files("heroes", ".txt"))
        {
            var recipe = new Recipe(file, source.Text(file), mistakes);
            (string name, Manner manner) = (recipe.Name, Manner.Of(recipe));
            yield return new Job(
                "hero " + name,
                [file],
                s_bodyCode,
                own => Body(Figure(source, file, BattleDetail, own), Figure(source, file, MenuDetail, own)));
            yield return new Job(
                "pictures " + name, [file], s_pictureCode, own => HeroPictures.Of(Figure(source, file, MenuDetail, own), book))
            {
                Recipe = string.Join('\n', HeroPictures.Clips.Select(clip => book[clip, manner].Text)),
            };
        }
        foreach (Job job in KitMaker.Jobs(source, book)) yield return job;
    }

    public static Figure Figure(SourceFolder source, string file, float detail, Mistakes mistakes) =>
        new(new Recipe(file, source.Text(file), mistakes), detail);

    private static IEnumerable<MadeFile> Body(Figure battle, Figure menu)
    {
        string name = battle.Recipe.Name;
        yield return new MadeFile($"meshes/{name}.mesh", MeshFormat.Encode(Handover.ToMesh(battle)));
        yield return new MadeFile($"meshes/{name}_home.mesh", MeshFormat.Encode(Handover.ToMesh(menu)));
        using (SKBitmap faces = FaceSheet.Draw(battle.Face)) yield return MadeFile.Png($"textures/{name}_f.png", faces);
        yield return new MadeFile(
            $"materials/{name}_f.mat",
            Encoding.UTF8.GetBytes($"Shader = Hero\n_MainTex = textures/{name}_f\n_RimColor = 0.08,0.076,0.06,1\n"));
        List<Costume> costumes = Costume.AllOf(battle.Recipe);
        foreach (Costume costume in costumes.Skip(1))
            foreach ((Figure figure, string mesh) in new[] { (battle, name), (menu, name + "_home") })
                yield return new MadeFile(
                    $"meshes/{costume.MeshName(mesh)}.dyed", DyedMeshFormat.Encode(mesh, Handover.ToMesh(figure.In(costume))));
        foreach (MadeFile template in HeroTemplates.Of(battle, costumes)) yield return template;
    }
}
