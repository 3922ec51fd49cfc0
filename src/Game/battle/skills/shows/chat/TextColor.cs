namespace Vandrix;

/// <summary>The colours of a line that a card's show writes across the screen.</summary>
[TemplateRecord]
public sealed class TextColor
{
    public Color textColor = Color.White, outlineColor = Color.Black;
}
