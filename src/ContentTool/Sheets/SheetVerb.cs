namespace Vandrix.ContentTool;

/// <summary>content sheet: pages of what the makers make, and what is wrong with it.</summary>
internal static class SheetVerb
{
    private static readonly string[] s_kinds = ["heroes", "lineup", "things", "clips", "strikes", "sprites", "cards", "pieces"];

    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments is ["effects", string folder, .. string[] rows] && rows.Length > 0) return EffectSheet.Run(folder, rows);
        if (arguments is ["blows", string place, ..])
            return BlowSheet.Run(place, Names(arguments.ElementAtOrDefault(2)), Names(arguments.ElementAtOrDefault(3)));
        if (arguments is ["music", string pages, .. string[] tunes]) return MusicSheet.Run(pages, tunes);
        if (arguments.Length < 2 || !s_kinds.Contains(arguments[0]))
        {
            Console.Error.WriteLine("""
                content sheet heroes OUT_FOLDER [HERO,..]            a page for each hero, and what is wrong with it
                content sheet lineup OUT_FOLDER [HERO,..]            side by side: front, second costumes from behind, at battle size
                content sheet things OUT_FOLDER THING,..             companions and their clips
                content sheet clips OUT_FOLDER HERO [CLIP,..] [YAW]  eight frames of each clip
                content sheet strikes OUT_FOLDER [HERO,..]           how all strike, on one page
                content sheet blows OUT_FOLDER [HERO,..] [CLIP,..]   how players see all strike, without their names
                content sheet sprites OUT_FOLDER                     the pictures of the interface
                content sheet cards OUT_FOLDER                       the pictures of the cards
                content sheet pieces OUT_FOLDER                      what players build stages of
                content sheet effects OUT_FOLDER EFFECT[:LOOK] ..    a strip of frames for each; LOOK: fire, water, tree, red, high, a count of frames
                content sheet music OUT_FOLDER [TUNE ..]             how loud tunes are, their waves and their spectra
                """);
            return 2;
        }
        var source = new SourceFolder(Resources.Folders[0]);
        var mistakes = new Mistakes();
        Directory.CreateDirectory(arguments[1]);
        using SKTypeface font = SKTypeface.FromData(SKData.CreateCopy(source.Bytes("fonts/NotoSansTC_900Black.ttf")))!;
        var book = new ClipBook(HeroMaker.Clips, source.Text(HeroMaker.Clips), mistakes);
        var sheets = new Sheets(book, font);
        Figure[] Heroes(string? names) =>
            [.. (names?.Split(',')
                ?? [.. source.Files("heroes", ".txt")
                    .Select(file => Path.GetFileNameWithoutExtension(file))]).AsParallel().AsOrdered().Select(
                        name => HeroMaker.Figure(source, $"heroes/{name}.txt", 1, mistakes))];
        switch (arguments[0])
        {
            case "heroes":
                Figure[] heroes = Heroes(arguments.ElementAtOrDefault(2));
                foreach (Figure hero in heroes)
                {
                    Save(sheets.Hero(hero), hero.Recipe.Name);
                    foreach (string finding in MotionCheck.Of(hero, book)) Console.WriteLine(finding);
                    Console.WriteLine($"{hero.Recipe.Name}: {hero.Model.Count} triangles, holes {HoleCheck.ShareOfHoles(hero.Model):P1}");
                }
                break;
            case "lineup":
                Figure[] all = Heroes(arguments.ElementAtOrDefault(2));
                Figure[] dressed = [.. all.Select(static hero => hero.In(Costume.AllOf(hero.Recipe).Take(2).Last()))];
                Save(sheets.LineUp(all, -24), "lineup");
                Save(sheets.LineUp(dressed, 160), "lineup-costumes");
                Save(sheets.Behind(all), "lineup-small");
                break;
            case "things":
                foreach (string name in arguments.ElementAtOrDefault(2)?.Split(',') ?? [])
                    Save(sheets.Thing(ThingMaker.Read(source, $"things/{name}.txt", mistakes)), name);
                break;
            case "clips":
                foreach (Figure hero in Heroes(arguments.ElementAtOrDefault(2)))
                {
                    ClipBook own = Kit.Of(source, hero.Recipe.Name).Book(book);
                    string[] clips = arguments.ElementAtOrDefault(3)?.Split(',') ?? [.. own.Names];
                    float yaw = arguments.Length > 4 ? float.Parse(arguments[4]) : -60;
                    Save(new Sheets(own, font).Clips(hero, clips, yaw), "clips-" + hero.Recipe.Name);
                    foreach (string finding in MotionCheck.Of(hero, own)) Console.WriteLine(finding);
                }
                break;
            case "strikes":
                Save(
                    Sheets.Strikes(
                        [.. Heroes(arguments.ElementAtOrDefault(2)).Select(hero => (hero, Kit.Of(source, hero.Recipe.Name).Book(book)))], font),
                    "strikes");
                break;
            case "sprites":
                Save(sheets.Sprites(SpriteMaker.All(source, mistakes)), "sprites");
                break;
            case "pieces":
                var pieces = new PieceBook(source, mistakes);
                Save(sheets.Pieces(pieces), "pieces");
                foreach (string name in pieces.Names) Console.WriteLine($"{name}: {pieces.Find(name)!.Measures}");
                break;
            case "cards":
                Save(
                    sheets.Cards(
                        new CardBook(
                            CardMaker.Glyphs, source.Text(CardMaker.Glyphs), CardMaker.Cards, source.Text(CardMaker.Cards), mistakes)),
                    "cards");
                break;
        }
        foreach (SourceError mistake in mistakes.All) Console.WriteLine(mistake);
        return mistakes.Count > 0 ? 1 : 0;

        static string[] Names(string? words) => words?.Split(',') ?? [];

        void Save(SKBitmap picture, string name)
        {
            string file = Path.Combine(arguments[1], name + ".png");
            File.WriteAllBytes(file, MadeFile.Png(file, picture).Bytes);
            picture.Dispose();
            Console.WriteLine(file);
        }
    }
}
