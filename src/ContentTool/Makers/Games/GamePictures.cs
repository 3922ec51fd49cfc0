namespace Vandrix.ContentTool;

/// <summary>Paints the pictures of the console's little games: heroes and companions in motion, faces, and the places of the stories.</summary>
internal static class GamePictures
{
    private const string Pictures = "games/pictures.txt", Icons = "sprites/icons.tsv";

    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Shapes", "Makers/Sprites", "Makers/Games", "Build/Files"];
    private static readonly string[] s_figureCode = [.. s_code, "Makers/Heroes", "Makers/Motion", "Makers/Pictures", "Makers/Things"];

    public static IEnumerable<Job> Jobs(SourceFolder source, Mistakes mistakes)
    {
        if (!source.Has(Pictures)) yield break;
        RecipeLine[] lines = [.. new Recipe(Pictures, source.Text(Pictures), new Mistakes()).Lines];
        string[] texts = source.Text(Pictures).Split('\n');
        ClipBook? book = source.Has(HeroMaker.Clips) ? new ClipBook(HeroMaker.Clips, source.Text(HeroMaker.Clips), mistakes) : null;
        foreach ((int index, RecipeLine head) in lines.Index())
        {
            bool isScene = head.Part == "scene";
            if (!isScene && head.Part is not ("hero" or "face" or "thing")) continue;
            int last = index + 1;
            while (isScene && last < lines.Length && lines[last].Part is not ("scene" or "hero" or "face" or "thing")) last++;
            string recipe = string.Join('\n', texts[(head.LineNumber - 1)..lines[last - 1].LineNumber]);
            int count = last - index;
            string figure = head.Part == "thing" ? $"things/{head.Style}.txt" : $"heroes/{head.Style}.txt";
            string[] sources = isScene ? [Icons] : source.Has(figure) ? [figure] : [];
            yield return new Job($"game picture {head.LineNumber}", sources, isScene ? s_code : s_figureCode, own =>
            {
                RecipeLine[] read = [.. new Recipe(Pictures, source.Text(Pictures), own).Lines.Skip(index).Take(count)];
                if (isScene) return [GameScene.Paint(read, new Icons(source.Text(Icons)))];
                if (sources.Length > 0) return Figures(source, read[0], figure, book!, own);
                read[0].Mistake($"there is no {figure}");
                return [];
            })
            {
                Recipe = recipe,
            };
        }
    }

    private static List<MadeFile> Figures(SourceFolder source, RecipeLine line, string file, ClipBook book, Mistakes mistakes)
    {
        string path = line.Text("as", "");
        (int size, float yaw, float metres) = ((int)line.Number("size", 150), line.Number("yaw", -90), line.Number("metres", 2));
        (string clip, int count, string mood) = (line.Text("clip", "idle"), (int)line.Number("count", 1), line.Text("mood", "calm"));
        int first = (int)line.Number("frame", 0);
        bool isArmed = line.Number("armed", 0) > 0;
        List<SKBitmap> pictures = [];
        if (line.Part == "thing")
        {
            Thing thing = ThingMaker.Read(source, file, mistakes);
            if (thing.Clips.FirstOrDefault(known => known.Name == clip) is not { } walk) line.Mistake($"{line.Style} has no clip \"{clip}\"");
            else
                for (int i = 0; i < count; i++)
                {
                    Matrix4x4[] bones = walk.Matrices(first + walk.Frames * i / count);
                    pictures.Add(Toon.Thing(thing.Model, bones, yaw, size, metres, new Vector3(0, metres * 0.42f, 0), HeroPictures.Red));
                }
        }
        else
        {
            Figure hero = HeroMaker.Figure(source, file, HeroMaker.MenuDetail, mistakes);
            if (line.Part == "face") clip = "portrait";
            Stance[] frames = Baker.Bake(hero.Rig, book[clip, hero.Manner], hero.Prop);
            Figure shown = isArmed ? hero : hero.Switched(hero.Rig["weapon1"]);
            for (int i = 0; i < count; i++)
            {
                Stance stance = frames[Math.Min(frames.Length - 1, first + (frames.Length - 1) * i / count)].With(mood);
                pictures.Add(line.Part == "face"
                    ? Toon.Portrait(hero, stance, yaw, size, size * 5 / 4, HeroPictures.Blue, metres, 0.34f)
                    : Toon.Whole(shown, stance, yaw, size, size, metres, HeroPictures.Blue));
            }
        }
        line.CheckAllAsked();
        return [.. pictures.Select((picture, i) =>
        {
            using (picture) return MadeFile.Png(count == 1 ? path + ".png" : $"{path}{i}.png", picture);
        })];
    }
}
