/*
 * Turns each "hero", "face", "thing" or "scene" line of the games' recipes into a job of its own;
 * a scene also takes in the lines that follow it. The recipe is read twice: first to find the jobs
 * and what they depend on, then inside the job, so that mistakes are noted there. Figures paints
 * one or more frames of a hero or companion into files, while a scene gets its figures through
 * Hero and leaves the rest to GameScene. All jobs share one book of the common clips.
 */
namespace Vandrix.ContentTool;

/// <summary>
/// Paints the pictures of the console's little games: heroes and companions in motion, faces, and the places of the stories.
/// </summary>
internal static class GamePictures
{
    private const string Icons = "sprites/icons.tsv";

    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Sprites", "Makers/Games", "Build/Files"];
    /// <summary>
    /// Used for jobs that show a figure, as these depend on the code for bodies and movement too.
    /// </summary>
    private static readonly string[] s_figureCode = [.. s_code, "Makers/Heroes", "Makers/Motion", "Makers/Pictures", "Makers/Things"];

    public static IEnumerable<Job> Jobs(SourceFolder source, Mistakes mistakes)
    {
        string[] files = source.Files("games", ".txt");
        if (files.Length == 0) return [];
        // Read once for all files, so a mistake in the common clips is not noted again for each
        // picture.
        ClipBook? book = source.Has(HeroMaker.Clips) ? new ClipBook(HeroMaker.Clips, source.Text(HeroMaker.Clips), mistakes) : null;
        return files.SelectMany(file => Jobs(source, file, book));
    }

    private static IEnumerable<Job> Jobs(SourceFolder source, string file, ClipBook? book)
    {
        // These mistakes are dropped on purpose: the job reads the same lines again and notes them
        // in its own list.
        RecipeLine[] lines = [.. new Recipe(file, source.Text(file), new Mistakes()).Lines];
        string[] texts = source.Text(file).Split('\n');
        foreach ((int index, RecipeLine head) in lines.Index())
        {
            bool isScene = head.Part == "scene";
            if (!isScene && head.Part is not ("hero" or "face" or "thing")) continue;
            // Becomes the index after the block. A scene at index 3 with two figures below it and
            // then a "thing" gives 6, so three lines belong to it; other heads stand alone.
            int last = index + 1;
            while (isScene && last < lines.Length && lines[last].Part is not ("scene" or "hero" or "face" or "thing")) last++;
            string recipe = string.Join('\n', texts[(head.LineNumber - 1)..lines[last - 1].LineNumber]);
            int count = last - index;
            string figure = head.Part == "thing" ? $"things/{head.Style}.txt" : $"heroes/{head.Style}.txt";
            string[] shown =
            [
                .. lines.Skip(index).Take(count).Where(static line => line.Part is "figure" or "bust")
                    .Select(static line => $"heroes/{line.Style}.txt"),
            ];
            // A missing figure gives an empty list instead of stopping here; the job is still made
            // and notes the mistake when it runs.
            string[] sources = isScene ? [Icons, .. shown.Where(source.Has)] : source.Has(figure) ? [figure] : [];
            // A scene without figures is tied to the shorter list of code, so changes to heroes
            // and movement do not concern it.
            yield return new Job($"game picture {file} {head.LineNumber}", sources, isScene && shown.Length == 0 ? s_code : s_figureCode, own =>
            {
                // The text is the same as before, so the same index and count find the same lines.
                RecipeLine[] read = [.. new Recipe(file, source.Text(file), own).Lines.Skip(index).Take(count)];
                if (isScene) return [GameScene.Paint(read, new Icons(source.Text(Icons)), Picture)];
                if (sources.Length > 0) return Figures(source, read[0], figure, book!, own);
                read[0].Mistake($"there is no {figure}");
                return [];

                SKBitmap Picture(RecipeLine line) => Hero(source, line, $"heroes/{line.Style}.txt", book!, own)[0];
            })
            {
                Recipe = recipe + string.Concat(lines.Skip(index).Take(count).Select(line => ClipOf(source, line, book))),
            };
        }
    }

    /// <summary>The movement that a line shows: when that changes, so does the picture.</summary>
    private static string ClipOf(SourceFolder source, RecipeLine line, ClipBook? book)
    {
        string file = $"heroes/{line.Style}.txt";
        // Companions get no text here, because their clips come from their own file, which is
        // already among the job's sources.
        if (book is null || line.Part is not ("hero" or "face" or "figure" or "bust") || !source.Has(file)) return "";
        string clip = ClipName(line);
        return book[clip, Manner.Of(new Recipe(file, source.Text(file), new Mistakes()))].Text;
    }

    /// <summary>
    /// A "face" does not ask for "clip", so it is bound to the portrait; a "bust" merely starts
    /// from it.
    /// </summary>
    private static string ClipName(RecipeLine line) => line.Part switch
    {
        "face" => "portrait",
        "bust" => line.Text("clip", "portrait"),
        _ => line.Text("clip", "idle"),
    };

    private static List<MadeFile> Figures(SourceFolder source, RecipeLine line, string file, ClipBook book, Mistakes mistakes)
    {
        string path = line.Text("as", "");
        List<SKBitmap> pictures = line.Part == "thing" ? Companion(source, line, file, mistakes) : Hero(source, line, file, book, mistakes);
        // Has to follow the painting, since Hero and Companion are what ask for the line's
        // options.
        line.CheckAllAsked();
        // A single picture is named by the path alone, several get a number from 0: "run" with
        // three gives run0.png, run1.png and run2.png.
        return [.. pictures.Select((picture, i) =>
        {
            using (picture) return MadeFile.Png(pictures.Count == 1 ? path + ".png" : $"{path}{i}.png", picture);
        })];
    }

    private static List<SKBitmap> Companion(SourceFolder source, RecipeLine line, string file, Mistakes mistakes)
    {
        (int size, int count, float metres) = ((int)line.Number("size", 150), (int)line.Number("count", 1), line.Number("metres", 2));
        (string clip, float yaw) = (line.Text("clip", "idle"), line.Number("yaw", 90));
        Thing thing = ThingMaker.Read(source, file, mistakes);
        if (thing.Clips.FirstOrDefault(known => known.Name == clip) is not { } movement)
        {
            line.Mistake($"{line.Style} has no clip \"{clip}\"");
            return [];
        }
        // Spreads the pictures evenly and leaves out the end: 24 frames and a count of 4 give 0,
        // 6, 12 and 18. In a loop the end would look like the start again.
        return [.. Enumerable.Range(0, count).Select(i => Toon.Thing(
            thing.Model, movement.Matrices(movement.Frames * i / count), yaw, size, metres, new Vector3(0, metres * 0.42f, 0), HeroPictures.Red))];
    }

    /// <summary>A whole hero with empty hands, or for a "face" the head and shoulders.</summary>
    private static List<SKBitmap> Hero(SourceFolder source, RecipeLine line, string file, ClipBook book, Mistakes mistakes)
    {
        (int size, int count, float metres) = ((int)line.Number("size", 150), (int)line.Number("count", 1), line.Number("metres", 2));
        (float yaw, string mood, int first) = (line.Number("yaw", 90), line.Text("mood", "calm"), (int)line.Number("frame", 0));
        string clip = ClipName(line);
        Figure hero = HeroMaker.Figure(source, file, HeroMaker.MenuDetail, mistakes);
        Stance[] frames = Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop);
        Figure emptyHanded = hero.Switched(hero.Rig["weapon1"]);
        return [.. Enumerable.Range(0, count).Select(i =>
        {
            // With 25 stances, a count of 4 and "frame" 10 this takes 10, 16, 22 and then 24
            // instead of 28: the cap holds the last stance rather than running past the array.
            Stance stance = frames[Math.Min(frames.Length - 1, first + (frames.Length - 1) * i / count)].With(mood);
            // Portraits keep the figure as it is, whole pictures use the one with empty hands. A
            // portrait's second measure is five quarters of the first in whole numbers, so 150
            // gives 187.
            return line.Part is "face" or "bust"
                ? Toon.Portrait(hero, stance, yaw, size, size * 5 / 4, HeroPictures.Blue, metres, 0.34f)
                : Toon.Whole(emptyHanded, stance, yaw, size, size, metres, HeroPictures.Blue);
        })];
    }
}
