/*
 * Holds the sizes and colours that PageSetter reads while it sets a page, and the Paper that
 * WebView.Create puts behind it unless the view is transparent.
 */
namespace Engine.Ui;

/// <summary>The type and the colours in which pages are set.</summary>
[TemplateRecord]
public sealed class PageLook
{
    /// <summary>
    /// Used for titles, headings, item markers and bold runs; other text is set with a null font.
    /// </summary>
    [TemplateField] public Font? Strong { get; set; }
    [TemplateField] public int TextSize { get; set; } = 32;
    [TemplateField] public int HeadingSize { get; set; } = 38;
    [TemplateField] public int TitleSize { get; set; } = 52;
    [TemplateField] public Color Ink { get; set; } = Color.Black;
    [TemplateField] public Color Accent { get; set; } = Color.Black;
    [TemplateField] public Color Link { get; set; } = Color.Black;
    [TemplateField] public Color Line { get; set; } = Color.Black;
    [TemplateField] public Color Paper { get; set; } = Color.White;
}
