namespace Engine.Ui;

/// <summary>The type and the colours in which pages are set.</summary>
[TemplateRecord]
public sealed class PageLook
{
    public Font? Strong;
    public int TextSize = 32, HeadingSize = 38, TitleSize = 52;
    public Color Ink = Color.Black, Accent = Color.Black, Link = Color.Black, Line = Color.Black, Paper = Color.White;
}
