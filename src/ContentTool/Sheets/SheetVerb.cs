namespace Vandrix.ContentTool;

/// <summary>content sheet: pages of what the makers make, and what is wrong with it.</summary>
internal sealed class SheetVerb
{
    private const string Usage = """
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
        """;

    private readonly string _folder;
    private readonly SourceFolder _source = new(Resources.Folders[0]);
    private readonly Mistakes _mistakes = new();
    private readonly SKTypeface _font;
    private readonly ClipBook _book;
    private readonly Sheets _sheets;

    private SheetVerb(string folder)
    {
        _folder = folder;
        _font = SKTypeface.FromData(SKData.CreateCopy(_source.Bytes("fonts/NotoSansTC_900Black.ttf")))!;
        _book = new ClipBook(HeroMaker.Clips, _source.Text(HeroMaker.Clips), _mistakes);
        _sheets = new Sheets(_book, _font);
    }

    /// <returns>the exit code</returns>
    public static int Run(string[] arguments)
    {
        if (arguments is not [string kind, string folder, .. string[] rest]) return Explain();
        string[] names = Words(rest, 0);
        Action<SheetVerb>? draw = kind switch
        {
            "heroes" => verb => verb.DrawHeroes(names),
            "lineup" => verb => verb.DrawLineUp(names),
            "things" => verb => verb.DrawThings(names),
            "clips" => verb => verb.DrawClips(names, Words(rest, 1), yaw: rest.Length > 2 ? float.Parse(rest[2]) : -60),
            "strikes" => verb => verb.DrawStrikes(names),
            "sprites" => static verb => verb.DrawSprites(),
            "cards" => static verb => verb.DrawCards(),
            "pieces" => static verb => verb.DrawPieces(),
            _ => null,
        };
        if (draw != null) return new SheetVerb(folder).Run(draw);
        return kind switch
        {
            "effects" when rest.Length > 0 => EffectSheet.Run(folder, rest),
            "blows" => BlowSheet.Run(folder, names, Words(rest, 1)),
            "music" => MusicSheet.Run(folder, rest),
            _ => Explain(),
        };
    }

    private static int Explain()
    {
        Console.Error.WriteLine(Usage);
        return 2;
    }

    private static string[] Words(string[] arguments, int index) => arguments.ElementAtOrDefault(index)?.Split(',') ?? [];

    private int Run(Action<SheetVerb> draw)
    {
        Directory.CreateDirectory(_folder);
        draw(this);
        foreach (SourceError mistake in _mistakes.All) Console.WriteLine(mistake);
        return _mistakes.Count > 0 ? 1 : 0;
    }

    private void DrawHeroes(string[] names)
    {
        foreach (Figure hero in Heroes(names))
        {
            Save(_sheets.Hero(hero), hero.Recipe.Name);
            foreach (string finding in MotionCheck.Of(hero, _book)) Console.WriteLine(finding);
            Console.WriteLine($"{hero.Recipe.Name}: {hero.Model.Count} triangles, holes {HoleCheck.ShareOfHoles(hero.Model):P1}");
        }
    }

    private void DrawLineUp(string[] names)
    {
        Figure[] heroes = Heroes(names);
        Figure[] dressed = [.. heroes.Select(static hero => hero.In(Costume.AllOf(hero.Recipe).Take(2).Last()))];
        Save(_sheets.LineUp(heroes, -24), "lineup");
        Save(_sheets.LineUp(dressed, 160), "lineup-costumes");
        Save(_sheets.Behind(heroes), "lineup-small");
    }

    private void DrawThings(string[] names)
    {
        foreach (string name in names) Save(_sheets.Thing(ThingMaker.Read(_source, $"things/{name}.txt", _mistakes)), name);
    }

    private void DrawClips(string[] names, string[] clips, float yaw)
    {
        foreach (Figure hero in Heroes(names))
        {
            ClipBook own = BookOf(hero);
            Save(new Sheets(own, _font).Clips(hero, clips.Length > 0 ? clips : [.. own.Names], yaw), "clips-" + hero.Recipe.Name);
            foreach (string finding in MotionCheck.Of(hero, own)) Console.WriteLine(finding);
        }
    }

    private void DrawStrikes(string[] names) =>
        Save(Sheets.Strikes([.. Heroes(names).Select(hero => (hero, BookOf(hero)))], _font), "strikes");

    private void DrawSprites() => Save(_sheets.Sprites(SpriteMaker.All(_source, _mistakes)), "sprites");

    private void DrawCards()
    {
        string glyphs = _source.Text(CardMaker.Glyphs), cards = _source.Text(CardMaker.Cards);
        Save(_sheets.Cards(new CardBook(CardMaker.Glyphs, glyphs, CardMaker.Cards, cards, _mistakes)), "cards");
    }

    private void DrawPieces()
    {
        var pieces = new PieceBook(_source, _mistakes);
        Save(_sheets.Pieces(pieces), "pieces");
        foreach (string name in pieces.Names) Console.WriteLine($"{name}: {pieces.Find(name)!.Measures}");
    }

    /// <param name="names">none for all</param>
    private Figure[] Heroes(string[] names)
    {
        if (names.Length == 0) names = [.. _source.Files("heroes", ".txt").Select(Path.GetFileNameWithoutExtension)!];
        return [.. names.AsParallel().AsOrdered().Select(name => HeroMaker.Figure(_source, $"heroes/{name}.txt", 1, _mistakes))];
    }

    private ClipBook BookOf(Figure hero) => Kit.Of(_source, hero.Recipe.Name).Book(_book);

    private void Save(SKBitmap picture, string name)
    {
        string file = Path.Combine(_folder, name + ".png");
        File.WriteAllBytes(file, MadeFile.Png(file, picture).Bytes);
        picture.Dispose();
        Console.WriteLine(file);
    }
}
