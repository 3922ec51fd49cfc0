namespace Vandrix.ContentTool;

/// <summary>
/// Makes the pieces that players build stages of. A line such as "ground lawn" begins one; what it is made of stands on the lines below. Each gets
/// what fills its cells, its body and its picture.
/// </summary>
internal static class PieceMaker
{
    private const string Items = "StageMaker/StageItem/", Bodies = "StageMaker/StageItemMesh/", Pictures = "StageMaker/Icon_Material_SM/";

    private static readonly string[] s_code =
        ["Makers/Recipes", "Makers/Shapes", "Makers/Stages", "Makers/Pieces", "Makers/Pictures", "Build/Files",
        .. MakersCode.Meshes];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        string[] files = source.Files("pieces", ".txt");
        if (files.Length > 0) yield return new Job("piece tools", [], s_code, static _ => PieceTools.Make());
        foreach (string file in files)
            yield return new Job("pieces " + Path.GetFileNameWithoutExtension(file), [file], s_code,
                mistakes => Make(new Recipe(file, source.Text(file), mistakes)));
    }

    private static List<MadeFile> Make(Recipe recipe)
    {
        if (recipe.Lines is [var stray, ..] && !Piece.Kinds.Contains(stray.Part)) stray.Mistake("a piece comes first");
        var files = new List<MadeFile>();
        foreach ((RecipeLine head, RecipeLine[] lines) in Piece.In(recipe))
        {
            var piece = new Piece(recipe, head, lines, isLit: false);
            head.CheckAllAsked();
            if (recipe.Mistakes.Count > 0) continue;
            files.Add(PieceItem.Of(Items + piece.Name, piece));
            files.AddRange(PieceItem.Ramp(piece));
            files.AddRange(PieceBody.Files(Bodies, piece.Name, piece));
            if (piece.Kind == Piece.Land) files.Add(PieceBody.Cloth(piece));
            if (piece.HasLights) files.AddRange(PieceBody.Files(Bodies, piece.Name + "_lit", new Piece(recipe, head, lines, isLit: true)));
            files.Add(PiecePicture.Of(Pictures + piece.Name + ".png", piece));
        }
        return files;
    }
}
