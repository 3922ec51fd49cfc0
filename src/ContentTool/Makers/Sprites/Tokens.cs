namespace Vandrix.ContentTool;

/// <summary>Every colour and size of the look. Sprites, mock-ups and the contrast table take them from here.</summary>
internal static class Tokens
{
    // Line and text
    public static readonly SKColor Ink = Rgb(0x1D2342), InkSoft = Rgb(0x555D80), InkFaint = Rgb(0x8F95AE), White = SKColors.White;
    // Boards: the surfaces, from the lightest face to the darkest cut edge
    public static readonly SKColor Board = Rgb(0xFFF9E9), BoardLow = Rgb(0xF6E9CB), BoardEdge = Rgb(0xE2C58C), BoardDeep = Rgb(0xB98F55);
    // Sea: what lies behind and below boards
    public static readonly SKColor SeaPale = Rgb(0xD3EFE9), Sea = Rgb(0x1C878E), SeaDeep = Rgb(0x126572), SeaNight = Rgb(0x0D4556);
    // Flag yellow leads the eye: one primary action a screen
    public static readonly SKColor Flag = Rgb(0xFFC53F), FlagEdge = Rgb(0xD98B1B);
    // Teams; free land belongs to nobody
    public static readonly SKColor Blue = Rgb(0x2459D8), BlueEdge = Rgb(0x173A92), BluePale = Rgb(0xC4D8FF);
    public static readonly SKColor Red = Rgb(0xE5432D), RedEdge = Rgb(0x98231C), RedPale = Rgb(0xFFCFC6);
    public static readonly SKColor Free = Rgb(0xF1F2DF), FreeEdge = Rgb(0xA7AB9B);
    // Attributes
    public static readonly SKColor Fire = Rgb(0xE56A0F), Water = Rgb(0x108CC6), Tree = Rgb(0x42902B);
    // Rarities N, R, SR, UR
    public static readonly SKColor[] Rarity = [Rgb(0x8E99AD), Rgb(0x1F9F93), Rgb(0x8450CF), Rgb(0xE9A21B)];
    // Medals have the colours of water, flag and tree, and this one
    public static readonly SKColor Purple = Rgb(0x8450CF);

    // Messages
    public static readonly SKColor Good = Rgb(0x227A39), GoodPale = Rgb(0xBDE8B5), Warn = Rgb(0xA35A00), Bad = Rgb(0xC4291F);

    // Type sizes on the 1080 canvas, each a fifth larger than the last; 20 is for English captions only
    public static readonly float[] Type = [20, 24, 28, 32, 38, 44, 52, 64, 80, 104, 136];
    public const float InkLine = 5;

    private static readonly Dictionary<string,
        SKColor> s_named = typeof(Tokens).GetFields().Where(field => field.FieldType == typeof(SKColor))
        .ToDictionary(field => field.Name, field => (SKColor)field.GetValue(null)!, StringComparer.OrdinalIgnoreCase);

    /// <summary>The colour that the option "colour" of a line names.</summary>
    public static SKColor Named(RecipeLine line) => s_named[line.Choice("colour", nameof(Flag), s_named.Keys)];

    private static SKColor Rgb(uint rgb) => new(0xFF000000 | rgb);
    public static SKColor Mix(SKColor a, SKColor b, float t)
    {
        byte Part(byte x, byte y) => (byte)(x + (y - x) * t);
        return new(Part(a.Red, b.Red), Part(a.Green, b.Green), Part(a.Blue, b.Blue), Part(a.Alpha, b.Alpha));
    }

    public static SKColor Alpha(SKColor c, float a) => c.WithAlpha((byte)(255 * a));
    public static SKColor Light(SKColor c, float t = 0.35f) => Mix(c, SKColors.White, t);
    public static SKColor Dark(SKColor c, float t = 0.35f) => Mix(c, Ink, t);
}
