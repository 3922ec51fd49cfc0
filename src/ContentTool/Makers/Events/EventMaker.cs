namespace Vandrix.ContentTool;

/// <summary>
/// Writes down for each hero what happens in its clips: the marks of the clips and of its recipe, its steps and its faces.
/// </summary>
internal static class EventMaker
{
    private static readonly string[] s_code =
    [
        "Makers/Recipes", "Makers/Heroes", "Makers/Motion", "Makers/Events", "Makers/Voices", "Build/Files", "Game/battle/hero/events",
        .. MakersCode.Records,
    ];

    public static IEnumerable<Job> Jobs(SourceFolder source)
    {
        if (!source.Has(HeroMaker.Clips)) yield break;
        string[] sounds = [.. source.Files("sounds", ".txt")
            .SelectMany(file => Word.Lines(source.Text(file)))
            .Select(line => line.Words[0].Text)];
        string[] effects = [.. source.Files("", ".tree")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .Where(name => name.StartsWith("fx_", StringComparison.Ordinal))];
        (string Type, string Clip)[] needed = [.. new Contract(source).Events];
        foreach (string file in source.Files("heroes", ".txt"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            yield return new Job(
                "events " + name,
                [file, HeroMaker.Clips],
                s_code,
                mistakes => Make(source, file, new EventReader(name, sounds, effects), needed, mistakes))
            {
                Recipe = string.Join(' ', [.. sounds, .. effects, .. needed.Select(static pair => $"{pair}")]),
            };
        }
    }

    private static IEnumerable<MadeFile> Make(
        SourceFolder source, string file, EventReader reader, (string Type, string Clip)[] needed, Mistakes mistakes)
    {
        var recipe = new Recipe(file, source.Text(file), mistakes);
        var book = new ClipBook(HeroMaker.Clips, source.Text(HeroMaker.Clips), mistakes);
        var manner = Manner.Of(recipe);
        foreach (string name in book.Names)
        {
            Clip clip = book[name, manner];
            foreach (Mark mark in clip.Marks) reader.Read(name, mark);
            foreach (int frame in Steps(clip)) reader.Add<HeroTrgEvent>(name, frame, HeroEventType.Footstep);
            AddFaces(clip, reader);
        }
        foreach (RecipeLine line in recipe.Lines.Where(line => line.Part == "clip"))
        {
            if (!book.Names.Contains(line.Style)) line.Mistake($"no clip \"{line.Style}\"{NearestName.Hint(line.Style, book.Names)}");
            else foreach (Mark mark in MarksOf(line, book[line.Style, manner])) reader.Read(line.Style, mark);
        }
        foreach ((string type, string name) in needed)
            if (!reader.Events.EventsOf(name).Any(found => $"{(HeroEventType)found.type}" == type))
                mistakes.Add(HeroMaker.Clips, book[name, manner].Line, 1, $"the game waits for @{type} in the clip {name}");
        yield return new MadeFile($"figures/{recipe.Name}_events.records", RecordFormat.Encode(reader.Events));
    }

    /// <summary>Every clip begins with the face at rest, which blinks; the others hold until they are taken back.</summary>
    private static void AddFaces(Clip clip, EventReader reader)
    {
        int shown = 0;
        foreach ((int frame, _, Pose pose) in clip.Keys)
        {
            int mood = (int)pose["mood"];
            if (mood == FaceSheet.Id("calm") || mood == FaceSheet.Id("battle")) mood = 0;
            if (mood == shown) continue;
            HeroFacialEvent face = reader.Add<HeroFacialEvent>(clip.Name, frame, HeroEventType.Face);
            (face.set_type, face.facial_id) = (mood == 0 ? HeroFacialEvent.Type.Reset : HeroFacialEvent.Type.Set, shown = mood);
        }
    }

    /// <summary>"clip attack1 6=@Attack": what only this hero does.</summary>
    private static IEnumerable<Mark> MarksOf(RecipeLine line, Clip clip)
    {
        foreach (string when in line.Names)
        {
            string text = line.Text(when, "");
            if (!int.TryParse(when, out int frame) || frame < 0 || frame > clip.Frames)
                line.Mistake(when, $"\"{when}\" is no frame between 0 and {clip.Frames}");
            else if (!text.StartsWith('@')) line.Mistake(when, $"\"{text}\" is no mark: those are written @Attack");
            else yield return new Mark(frame, text[1..], what => line.Mistake(when, what));
        }
    }

    /// <summary>Where a foot comes down while the hero is on its way. Clips that end mark their steps themselves.</summary>
    private static IEnumerable<int> Steps(Clip clip)
    {
        if (!clip.Loops) yield break;
        for (int frame = 0; frame < clip.Frames; frame++)
            foreach (string foot in new[] { "lf", "rf" })
                if (clip.Stands(foot, frame) && !clip.Stands(foot, frame - 1)) yield return frame;
    }
}
