namespace Vandrix.ContentTool;

/// <summary>A colour, and the share of it that the team's colour takes over.</summary>
public readonly record struct Paint(Vector3 Rgb, float Team = 0)
{
    public const string BlueTeam = "#296BFF", RedTeam = "#FF3852";
    private static readonly Vector3 s_dusk = new(0.24f, 0.15f, 0.34f), s_sun = new(1f, 0.96f, 0.84f);

    /// <summary>The colour of a palette that it comes from, if any.</summary>
    public string? Name { get; init; }

    /// <summary>How much of that colour is left in it.</summary>
    public float Share { get; init; }

    /// <summary>"#RRGGBB"</summary>
    public static bool TryParse(string text, out Paint paint)
    {
        bool isColour = Engine.Color.TryParse(text, out Engine.Color colour) && text.Length == 7;
        paint = new Paint(new Vector3(colour.R, colour.G, colour.B));
        return isColour;
    }

    public static Paint Parse(string hex) => TryParse(hex, out Paint paint) ? paint : throw new FormatException($"\"{hex}\" is no colour.");

    /// <summary>Shadows go to purple and lights to warm white, never to grey.</summary>
    public Paint Tone(float by) =>
        this with { Rgb = Vector3.Lerp(Rgb, by < 0 ? s_dusk : s_sun, MathF.Abs(by)), Share = Share * (1 - MathF.Abs(by)) };

    public Paint Mix(Paint other, float share) =>
        this with { Rgb = Vector3.Lerp(Rgb, other.Rgb, share), Team = float.Lerp(Team, other.Team, share), Share = Share * (1 - share) };

    /// <summary>The colour as the renderer shows it on a member of that team.</summary>
    public Vector3 On(Vector3 team) => Vector3.Lerp(Rgb, team * (new Vector3(0.35f) + 0.65f * Rgb), Team);

    public SKColor ToSkia() => new((byte)(Rgb.X * 255), (byte)(Rgb.Y * 255), (byte)(Rgb.Z * 255));
}
