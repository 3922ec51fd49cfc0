namespace Vandrix.ContentTool;

/// <summary>
/// Makes a stage out of its recipe: meshes to see, solids to stand on, its pictures, and the scene that puts them together.
/// </summary>
internal static class StageMaker
{
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Stages", "Makers/Pictures", "Makers/Moves",
        "Makers/Sprites/Shapes", "Makers/Sprites/Tokens", "Build/Files", .. MakersCode.Meshes, .. MakersCode.Clips];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] files = source.Files("stages", ".txt");
        if (files.Length > 0)
            yield return new Job("stage parts", [], s_code, _ => [.. LandParts.Make(), BoardPicture.Make(), .. GroundPictures.Make(), .. ColourTables.Make(),
                .. FloorClips.Make()]);
        foreach (string file in files)
            yield return new Job("stage " + Path.GetFileNameWithoutExtension(file), [file], s_code,
                mistakes => Make(new Recipe(file, source.Text(file), mistakes)));
    }

    private static List<MadeFile> Make(Recipe recipe)
    {
        var arena = new Arena(recipe);
        if (recipe.Mistakes.Count > 0) return [];
        string name = recipe.Name;
        MadeFile Of(string part, Mesh mesh) => new($"meshes/{name}/{part}.mesh", MeshFormat.Encode(mesh));
        var templates = new StageTemplates(name, arena);
        if (arena.IsWorkshop)
            return [.. arena.Pieces.Select((piece, i) => Of($"piece{i + 1}", Handover.ToMesh(name, piece.Key.Surface.Mapped(piece.Value)))),
                .. arena.Movers.Select((mover, i) => Of($"mover{i + 1}", Handover.ToMesh(name, mover.Surface.Mapped(mover.Model)))),
                templates.Workshop(), .. StageDay.Files(name, arena)];
        return
        [
            .. arena.Pieces.Select((piece, i) => Of($"piece{i + 1}", Handover.ToMesh(name, piece.Key.Surface.Mapped(piece.Value)))),
            .. arena.Lands.SelectMany(land => land.Models.Select(part => Of(part.Name + land.Letter, Handover.ToMesh(name, part.Model)))),
            Of("solid", arena.Solids.Ground(name)), Of("fence", arena.Solids.Fence(name)),
            .. arena.Movers.Select((mover, i) => Of($"mover{i + 1}", Handover.ToMesh(name, mover.Surface.Mapped(mover.Model)))),
            .. arena.Floors.Select((floor, i) => Of($"floor{i + 1}", Handover.ToMesh(name, floor.Model))),
            .. arena.Roofs.Select((roof, i) => Of($"roof{i + 1}", Handover.ToMesh(name, roof.Model))),
            .. arena.Spots.Select((spot, i) => Of($"spot{i + 1}", Handover.ToMesh(name, spot.Lamp))),
            templates.Bare(), arena.IsLounge ? templates.Lounge() : templates.Scene(), .. StageDay.Files(name, arena),
            StagePictures.Minimap($"Minimap/{name}.png", arena),
            .. arena.IsLounge ? [] : (MadeFile[])[StagePictures.Banner($"Banner/banner_st_{name[^2..]}.jpg", arena)],
        ];
    }
}
