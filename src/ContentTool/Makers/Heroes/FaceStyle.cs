namespace Vandrix.ContentTool;

/// <summary>How a hero's eyes, brows and mouth are drawn. Measures are hundredths of a head height.</summary>
public sealed record FaceStyle
{
    public Paint Skin { get; init; }
    public Paint Iris { get; init; }
    public Paint Ink { get; init; }
    public Paint Brow { get; init; }
    public float Width { get; init; } = 10.5f;      // half an eye
    public float Height { get; init; } = 12.5f;
    public float Gap { get; init; } = 20;           // from the nose to the middle of an eye
    public float Level { get; init; } = 41;         // above the chin
    public float Slant { get; init; }               // outer corners up, in degrees
    public float Lid { get; init; }                 // 0 round, 1 cut straight
    public float Lash { get; init; } = 2.6f;
    public float BrowWeight { get; init; } = 2.4f;
    public float Blush { get; init; } = 0.5f;
    public float Mouth { get; init; } = 1;
    public float Pupil { get; init; } = 1;          // the iris against the eye
    public float Open { get; init; } = 1;           // below 1 sleepy
    public float Frown { get; init; }               // the brows at rest: inner ends down, in degrees
    public string Rest { get; init; } = "soft";     // the mouth at rest

    /// <summary>What else is drawn, out of <see cref="FaceSheet.Marks"/>.</summary>
    public string[] Marks { get; init; } = [];

    public bool Has(string mark) => Marks.Contains(mark);

    /// <summary>This face with what a line tells otherwise.</summary>
    public FaceStyle With(RecipeLine line)
    {
        string[] marks = line.Text("marks", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        foreach (string mark in marks.Except(FaceSheet.Marks))
            line.Mistake("marks", $"no mark \"{mark}\"{NearestName.Hint(mark, FaceSheet.Marks)}");
        return new FaceStyle
        {
            Skin = line.Paint("skin", "skin"),
            Iris = line.Paint("iris", "iris"),
            Ink = line.Paint("ink", "ink"),
            Brow = line.Paint("brow", "hair:-0.25"),
            Width = line.Number("width", Width),
            Height = line.Number("height", Height),
            Gap = line.Number("gap", Gap),
            Level = line.Number("level", Level),
            Slant = line.Number("slant", Slant),
            Lid = line.Number("lid", Lid),
            Lash = line.Number("lash", Lash),
            BrowWeight = line.Number("brows", BrowWeight),
            Blush = line.Number("blush", Blush),
            Mouth = line.Number("mouth", Mouth),
            Pupil = line.Number("pupil", Pupil),
            Open = line.Number("open", Open),
            Frown = line.Number("frown", Frown),
            Rest = line.Choice("rest", Rest, "soft", "firm", "smile", "smirk", "frown", "wave", "uu", "oh", "ee", "laugh"),
            Marks = marks,
        };
    }
}
