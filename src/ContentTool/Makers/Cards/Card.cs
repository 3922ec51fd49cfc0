namespace Vandrix.ContentTool;

/// <summary>A card's picture as its lines tell it: glyphs from back to front, on the ground of its kind.</summary>
internal sealed record Card(int Id, string File, string Kind, string Attribute, int Rarity)
{
    /// <summary>Its glyphs; places are hundredths of half the width from the middle.</summary>
    public List<(string Glyph, float X, float Y, float Size, float Angle)> Layers { get; } = [];

    /// <summary>The lines themselves: what changes the picture.</summary>
    public string Text { get; set; } = "";
}
