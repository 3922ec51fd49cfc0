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
    public float Level { get; init; } = 42;         // above the chin
    public float Slant { get; init; }               // outer corners up, in degrees
    public float Lid { get; init; }                 // 0 round, 1 cut straight
    public float Lash { get; init; } = 2.6f;
    public float BrowWeight { get; init; } = 2.4f;
    public float Blush { get; init; } = 0.5f;
    public float Mouth { get; init; } = 1;
    /// <summary>Words for what else is drawn: freckles, buttons (eyes sewn on), stitches (a sewn mouth), patch.</summary>
    public string Marks { get; init; } = "";
}
