namespace Vandrix.ContentTool;

/// <summary>
/// Makes the meshes that a hero's model takes for a while in place of its usual ones: the hero in further clothes, on the same bones.
/// </summary>
internal static class OutfitMaker
{
    private const string OutfitFile = "outfit.txt";

    private static readonly string[] s_code =
        ["Makers/Outfits", "Makers/Recipes", "Makers/Shapes", "Makers/Heroes", "Build/Files", .. MakersCode.Meshes];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        from kit in Kit.With(source, OutfitFile)
        select new Job("outfit " + kit.Name, [kit.RecipeFile, kit.PathOf(OutfitFile)], s_code, mistakes => Meshes(kit, mistakes));

    /// <summary>The outfit's lines stand before the hero's, so that mistakes in them have the right numbers.</summary>
    private static IEnumerable<MadeFile> Meshes(Kit kit, Mistakes mistakes)
    {
        string lines = kit.Text(OutfitFile) + '\n' + kit.Source.Text(kit.RecipeFile);
        var recipe = new Recipe(kit.PathOf(OutfitFile), lines, mistakes);
        var figure = new Figure(recipe, HeroMaker.BattleDetail);
        var usual = new Figure(kit.Recipe(), HeroMaker.BattleDetail, isShaded: false);
        if (!figure.Rig.Bones.SequenceEqual(usual.Rig.Bones))
            recipe.Lines[0].Mistake("nothing of an outfit swings or has a bone of its own");
        string name = kit.Name + "_outfit";
        yield return new MadeFile($"meshes/{name}.mesh", MeshFormat.Encode(Handover.ToMesh(figure)));
        foreach (Costume costume in Costume.AllOf(recipe).Skip(1))
            yield return new MadeFile(
                $"meshes/{costume.MeshName(name)}.dyed", DyedMeshFormat.Encode(name, Handover.ToMesh(figure.In(costume))));
    }
}
