/*
 * Jobs sets up one job per hero kit with the names of sounds and effects that its marks may use,
 * and Make does the work inside that job. Make sends the marks of each clip through one
 * EventReader, then adds footsteps and faces worked out from the movement to the same reader. Once
 * all clips are through, it compares the result with the contract's events and encodes the
 * reader's events as a records file.
 */
namespace Vandrix.ContentTool;

/// <summary>
/// Writes down for each hero what happens in its clips: the marks of the clips, its steps and its faces.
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
        // The common names are gathered once, before the loop, and shared by the jobs of all
        // heroes.
        string[] commonSounds = [.. source.Files("sounds", ".txt").SelectMany(file => SoundsIn(source.Text(file)))];
        string[] commonEffects = [.. source.Files("effects", ".tree").Select(static file => Path.GetFileNameWithoutExtension(file))];
        (string Type, string Clip)[] needed = [.. new Contract(source).Events];
        foreach (Kit kit in Kit.OfHeroes(source))
        {
            string[] sounds = [.. commonSounds, .. SoundsIn(kit.Text(Kit.Sounds))];
            string[] effects = [.. commonEffects, .. new KitEffects(kit).Names];
            string[] files = [kit.RecipeFile, HeroMaker.Clips, .. kit.Existing(Kit.Clips)];
            // The names of sounds and effects come from files that are not in the job's list, so
            // they go into Recipe, as do the contract's pairs; a changed name then changes the
            // job's description.
            yield return new Job("events " + kit.Name, files, s_code, mistakes => [Make(kit, sounds, effects, needed, mistakes)])
            {
                Recipe = string.Join(' ', [kit.Strike, .. sounds, .. effects, .. needed.Select(static pair => $"{pair}")]),
            };
        }
    }

    private static IEnumerable<string> SoundsIn(string text) => Word.Lines(text).Select(static line => line.Words[0].Text);

    private static MadeFile Make(Kit kit, string[] sounds, string[] effects, (string Type, string Clip)[] needed, Mistakes mistakes)
    {
        // The figure is needed for its bones' names and its manner, which picks the variant of
        // each clip; no shading is asked for.
        var figure = new Figure(kit.Recipe(), HeroMaker.BattleDetail, isShaded: false);
        var reader = new EventReader(kit.Name, sounds, effects, figure.Rig.Bones.Select(static bone => bone.Name));
        ClipBook book = kit.Book(new ClipBook(HeroMaker.Clips, kit.Source.Text(HeroMaker.Clips), mistakes));
        foreach (Clip clip in book.Names.Select(name => book[name, figure.Manner]))
        {
            foreach (Mark mark in clip.Marks) reader.Read(clip.Name, mark);
            foreach (int frame in Steps(clip)) reader.Add(new HeroTrgEvent(), clip.Name, frame, HeroEventType.Footstep);
            AddFaces(clip, reader);
        }
        foreach ((string type, string name) in needed)
        {
            Clip clip = book[name, figure.Manner];
            // A clip that comes from another file than the common one, such as a kit's own, is let
            // off this check. Types are compared by their enumeration names, as the contract
            // writes them.
            if (clip.File == HeroMaker.Clips && !reader.Events.EventsOf(name).Any(found => $"{(HeroEventType)found.type}" == type))
                mistakes.Add(clip.File, clip.Line, 1, $"the game waits for @{type} in the clip {name}");
        }
        return new MadeFile($"figures/{kit.Name}_events.records", RecordFormat.Encode(reader.Events));
    }

    /// <summary>Every clip begins with the face at rest, which blinks; the others hold until they are taken back.</summary>
    private static void AddFaces(Clip clip, EventReader reader)
    {
        // Holds the face set last, so that keys which keep it add no event: moods 0, 5, 5, 0 give
        // a Set of 5 at the second key and a Reset at the fourth.
        int shown = 0;
        foreach ((int frame, _, Pose pose) in clip.Keys)
        {
            int mood = (int)pose["mood"];
            // Calm and battle both count as the face at rest, so a change between them adds
            // nothing and a return to either becomes a Reset.
            if (mood == FaceSheet.Id("calm") || mood == FaceSheet.Id("battle")) mood = 0;
            if (mood == shown) continue;
            HeroFacialEvent face = reader.Add(new HeroFacialEvent(), clip.Name, frame, HeroEventType.Face);
            (face.set_type, face.facial_id) = (mood == 0 ? HeroFacialEvent.Type.Reset : HeroFacialEvent.Type.Set, shown = mood);
        }
    }

    /// <summary>Where a foot comes down while the hero is on its way. Clips that end mark their steps themselves.</summary>
    private static IEnumerable<int> Steps(Clip clip)
    {
        if (!clip.Loops) yield break;
        // A step is the first frame of a stand: a foot that is down from frame 5 to 9 gives 5
        // alone. Frame 0 is compared with frame -1, so Stands must accept that number.
        for (int frame = 0; frame < clip.Frames; frame++)
            foreach (string foot in new[] { "lf", "rf" })
                if (clip.Stands(foot, frame) && !clip.Stands(foot, frame - 1)) yield return frame;
    }
}
