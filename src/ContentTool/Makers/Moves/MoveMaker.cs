/*
 * Turns each recipe text of moves and cameras into clip files: Jobs yields one job per text, and
 * Make gathers its lines into moves and encodes them.
 */
namespace Vandrix.ContentTool;

/// <summary>Makes the clips of cameras and of stiff things, each out of a few keys.</summary>
internal static class MoveMaker
{
    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Moves", .. MakersCode.Clips];

    public static IEnumerable<Job> Jobs(SourceFolder source) =>
        from file in source.Files("moves", ".txt").Concat(source.Files(Kit.Root, Kit.Cameras))
        select new Job("moves " + file, [file], s_code, mistakes => Make(new Recipe(file, source.Text(file), mistakes)));

    private static List<MadeFile> Make(Recipe recipe)
    {
        var moves = new List<Move>();
        foreach (RecipeLine line in recipe.Lines)
        {
            // A key or an event belongs to the camera or thing last begun above it, so the order
            // of the lines counts.
            if (line.Part is "camera" or "thing") moves.Add(new Move(line));
            else if (line.Part is not ("key" or "event")) line.Mistake($"no \"{line.Part}\": there are camera, thing, key and event");
            else if (moves.Count == 0) line.Mistake("a camera or a thing comes first");
            else moves[^1].Add(line);
            line.CheckAllAsked();
        }
        // A move with three paths gives three files, its clip being encoded for each.
        return [.. moves.SelectMany(static move =>
            move.Paths.Select(path => new MadeFile(path + ".clip", ClipFormat.Encode(move.ToClip()))))];
    }
}
