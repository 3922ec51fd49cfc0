/*
 * Draws the example screens' controls and works out their sizes from the screen. A panel calls
 * PresetGUI, draws, and then calls RestoreGUI, because the font sizes live in the shared
 * PanelStyle styles and would otherwise stay changed for others. ApplyResolution picks the sizes
 * that PresetGUI puts in place. The controls keep no state of their own: the caller passes in the
 * text or the selection and stores what comes back.
 */
namespace Vandrix;

/// <summary>The controls of the platform's example screens, in sizes that fit the screen.</summary>
public static class ORVGUI
{
    /// <summary>
    /// Filled by PresetGUI and read by RestoreGUI. There is one set, so the pair must not be
    /// nested: an inner PresetGUI would save the example's own sizes as the old ones.
    /// </summary>
    public static int OldLabelFontSize, OldBoxFontSize, OldButtonFontSize, OldTextAreaFontSize;
    public static int LabelFontSize = 15, BoxFontSize = 20, SelectionGridBoxFontSize = 13, ButtonFontSize = 20, TextAreaFontSize = 20;

    /// <summary>A button is the screen's height divided by this tall.</summary>
    public static int ButtonHeightRatio = 10;

    private const int RowHeight = 30, Spacing = 10, PaneFontSize = 20;
    private static readonly Color s_selected = new(0.35f, 0.5f, 0.75f, 0.95f);

    private static int Width => Application.Screen.Width;
    private static int Height => Application.Screen.Height;

    /// <summary>
    /// Slightly wider than a button: on a screen 800 wide the column has 420 and a button 400.
    /// </summary>
    public static int MenuWidth => Width / 2 + 20;

    /// <summary>Gives the controls their sizes, until <see cref="RestoreGUI"/>.</summary>
    public static void PresetGUI()
    {
        OldLabelFontSize = PanelStyle.Label.FontSize;
        OldBoxFontSize = PanelStyle.Box.FontSize;
        OldButtonFontSize = PanelStyle.Button.FontSize;
        OldTextAreaFontSize = PanelStyle.TextField.FontSize;
        SetFontSizes(LabelFontSize, BoxFontSize, ButtonFontSize, TextAreaFontSize);
    }

    public static void RestoreGUI() => SetFontSizes(OldLabelFontSize, OldBoxFontSize, OldButtonFontSize, OldTextAreaFontSize);

    /// <returns>whether it was pressed</returns>
    public static bool Button(string buttonName) => Panels.Button(buttonName, null, new Vector2(Width / 2, Height / ButtonHeightRatio));

    /// <param name="options">the grid's size; 0 for half the screen's width, and for what the texts need</param>
    /// <returns>the index of the chosen text</returns>
    public static int SelectionGrid(int selected, string[] texts, int xCount, Vector2 options = default)
    {
        // The grid has no style of its own, so it changes the shared button style and sets it back
        // after the loop.
        PanelStyle.Button = PanelStyle.Button with { FontSize = SelectionGridBoxFontSize };
        // Without a width, 800 across and two columns give 200 for each text.
        float width = (options.X > 0 ? options.X : Width / 2) / xCount;
        // The number of rows is rounded up: three texts in two columns make (3 + 1) / 2 = 2 rows.
        // Math.Max keeps the divisor at 1 for an empty array, and options.Y of 0 gives a height of
        // 0.
        float height = options.Y / Math.Max(1, (texts.Length + xCount - 1) / xCount);
        for (int i = 0; i < texts.Length; i++)
        {
            if (i % xCount == 0) Panels.BeginRow();
            // Chosen before the press is known, so a newly pressed text gets its coloured plate
            // only in the next pass.
            PanelStyle style = i == selected ? PanelStyle.Button with { Plate = s_selected } : PanelStyle.Button;
            if (Panels.Button(texts[i], style, new Vector2(width, height))) selected = i;
            // Closes a row that is full, and also a last one that is not: five texts in two
            // columns end rows at 1, 3 and 4. Each BeginRow needs its EndRow.
            if (i % xCount == xCount - 1 || i == texts.Length - 1) Panels.EndRow();
        }
        // Sets ButtonFontSize rather than the size found at the start, so the grid belongs between
        // PresetGUI and RestoreGUI.
        PanelStyle.Button = PanelStyle.Button with { FontSize = ButtonFontSize };
        return selected;
    }

    public static void Label(string label) => Panels.Label(label, null, new Vector2(Width / 4, RowHeight));

    /// <summary>
    /// Label and field each take a quarter of the screen's width, which together is as wide as a
    /// button.
    /// </summary>
    public static void LabelAndTextField(string label, ref string text)
    {
        Panels.BeginRow();
        Label(label);
        text = Panels.TextField(text, null, new Vector2(Width / 4, RowHeight));
        Panels.EndRow();
    }

    public static int LabelAndSelectionGrid(string label, int selected, string[] texts, int xCount, Vector2 options = default)
    {
        Label(label);
        return SelectionGrid(selected, texts, xCount, options);
    }

    /// <summary>What was written into a field "(Y/N)".</summary>
    public static bool IsYes(string text) => text.Equals("Y", StringComparison.OrdinalIgnoreCase);

    /// <returns>the style for a text of several lines</returns>
    public static PanelStyle SetTextStyle(PanelStyle style, Color color) =>
        style with { FontSize = PaneFontSize, Align = TextAlign.TopLeft, Padding = Spacing, TextColor = color };

    /// <summary>Chooses the sizes for the screen. One that is not known keeps those that there are.</summary>
    public static void ApplyResolution()
    {
        // The order is label, box, grid, button, text area, and last the divisor for a button's
        // height. The middle cases match exact sizes only, so 400 by 800 finds nothing, while 1080
        // by 1920 takes the last row and gets buttons 1920 / 6 = 320 high.
        int[]? sizes = (Width, Height) switch
        {
            ( <= 319, <= 479) => [9, 12, 10, 10, 12, 12],
            (320, 480) => [11, 14, 12, 14, 14, 12],
            (360, 640) => [11, 15, 13, 15, 15, 11],
            (480, 800 or 854) => [11, 17, 15, 17, 17, 10],
            (540, 960) => [12, 20, 17, 25, 19, 8],
            ( >= 640, >= 960) => [20, 20, 30, 40, 20, 6],
            _ => null,
        };
        if (sizes is null) return;
        LabelFontSize = sizes[0];
        BoxFontSize = sizes[1];
        SelectionGridBoxFontSize = sizes[2];
        ButtonFontSize = sizes[3];
        TextAreaFontSize = sizes[4];
        ButtonHeightRatio = sizes[5];
    }

    /// <summary>
    /// Puts changed copies in place of the shared styles; all their other properties are carried
    /// over.
    /// </summary>
    private static void SetFontSizes(int label, int box, int button, int textArea)
    {
        PanelStyle.Label = PanelStyle.Label with { FontSize = label };
        PanelStyle.Box = PanelStyle.Box with { FontSize = box };
        PanelStyle.Button = PanelStyle.Button with { FontSize = button };
        PanelStyle.TextField = PanelStyle.TextField with { FontSize = textArea };
    }
}
