/*
 * Set yields a page step by step, and WebView.FrameStep draws only as many steps as it needs,
 * pausing at a false one. Height is the shared pen: labels, pictures and rules are placed at it,
 * and the method that fills a line or block then moves it down. Flow cuts runs into words,
 * measures them with a hidden label and adds a label for each finished piece of a line. Everything
 * lands on the sheet through Add.
 */
using System.Text;

namespace Engine.Ui;

/// <summary>Sets a page in labels and pictures, from the top down and a line at a time.</summary>
internal sealed class PageSetter(WebView view, RectTransform sheet, PageLook look, float width)
{
    private const float Margin = 28, Gap = 22, Indent = 48, CellMargin = 12, LineHeight = 1.5f, RuleHeight = 3;
    /// <summary>
    /// In UTF-16 units. A longer word is cut even where no break is allowed, so that a long address
    /// can still wrap.
    /// </summary>
    private const int LongestWord = 24;

    /// <summary>
    /// Made in the first step of Set; nothing can be measured before that.
    /// </summary>
    private TextLabel _ruler = null!;

    /// <summary>How far down the page is set.</summary>
    public float Height { get; private set; } = Margin;

    private float Room => width - 2 * Margin;

    /// <summary>Each step answers whether the next one can follow at once; it cannot while a picture is on its way.</summary>
    public IEnumerable<bool> Set(List<PageBlock> blocks)
    {
        _ruler = Add<TextLabel>("Ruler", 0, 0, 0, 0, look.Ink);
        _ruler.Enabled = false;
        BlockKind? last = null;
        foreach (PageBlock block in blocks)
        {
            if (last is not null) Height += GapBetween(last.Value, block.Kind);
            last = block.Kind;
            foreach (bool step in Set(block)) yield return step;
            yield return true;
        }
        // Reached only once the steps are drawn to their end, so the lower margin appears with the
        // last block.
        Height += 2 * Margin;
    }

    /// <summary>
    /// The order of the cases counts: after a heading the gap is 11 even if another heading or a
    /// title follows, while a heading below a paragraph gets 33.
    /// </summary>
    private static float GapBetween(BlockKind above, BlockKind below) => (above, below) switch
    {
        (BlockKind.Row, BlockKind.Row) => 0,
        (BlockKind.Item, BlockKind.Item) or (BlockKind.Heading, _) => Gap / 2,
        (_, BlockKind.Heading or BlockKind.Title) => Gap * 1.5f,
        _ => Gap,
    };

    /// <summary>What no line ends within, each with the space that follows it.</summary>
    private static IEnumerable<string> Words(string text)
    {
        // Both are positions in UTF-16 units, but they move by whole runes, so a surrogate pair is
        // never split.
        int start = 0, at = 0;
        Rune before = default;
        foreach (Rune letter in text.EnumerateRunes())
        {
            if (at > start && (LineBreaks.IsAllowed(before, letter) || at - start >= LongestWord))
            {
                yield return text[start..at];
                start = at;
            }
            at += letter.Utf16SequenceLength;
            before = letter;
        }
        if (at > start) yield return text[start..];
    }

    private IEnumerable<bool> Set(PageBlock block)
    {
        // Only a row has several cells, so the other kinds flow the first. A block that got no
        // text has none, and its flow adds no height.
        List<PageRun> runs = block.Cells.FirstOrDefault() ?? [];
        var text = new Style(look.TextSize, look.Ink, IsBold: false);
        switch (block.Kind)
        {
            case BlockKind.Title: return Flow(runs, Margin, Room, new Style(look.TitleSize, look.Ink, IsBold: true));
            case BlockKind.Heading: return Flow(runs, Margin, Room, new Style(look.HeadingSize, look.Accent, IsBold: true));
            case BlockKind.Row: return SetRow(block, text);
            case BlockKind.Picture: return SetPicture(block);
            case BlockKind.Rule:
                DrawRule();
                return [];
            case BlockKind.Item:
                float indent = block.Depth * Indent;
                // The marker stands one indent left of its text: at depth 1 it is at 28 and the
                // text at 76. AddLabel leaves Height alone, so both share the first line.
                AddLabel(block.Marker, null, Margin + indent - Indent, text with { Color = look.Accent, IsBold = true });
                return Flow(runs, Margin + indent, Room - indent, text);
            default: return Flow(runs, Margin, Room, text);
        }
    }

    private IEnumerable<bool> SetRow(PageBlock row, Style style)
    {
        // With a room of 600 and three cells, columns begin at 28, 228 and 428, and each has 188
        // for its text. The lower bound of 1 keeps a row without cells from dividing by zero.
        float top = Height + CellMargin, bottom = top, column = Room / Math.Max(1, row.Cells.Count);
        for (int i = 0; i < row.Cells.Count; i++)
        {
            // Each cell starts at the same top, so Height may fall between two steps; the deepest
            // cell decides where the row ends.
            Height = top;
            foreach (bool step in Flow(row.Cells[i], Margin + i * column, column - CellMargin, style)) yield return step;
            bottom = MathF.Max(bottom, Height);
        }
        Height = bottom + CellMargin;
        DrawRule();
    }

    private IEnumerable<bool> SetPicture(PageBlock block)
    {
        using WebRequest? request = view.Fetch(block.Source);
        while (request is { IsDone: false }) yield return false;
        // Without an address on the web, after an error or with an unusable file, the picture
        // takes no height and the page goes on.
        if (request is not { Error: null } || view.KeepPicture(request.Data) is not { Width: > 0 } picture) yield break;
        // At most doubled, and never wider than the room: with 600 to fill, a picture 200 wide
        // becomes 400, and one 1200 wide becomes 600. It is then centred.
        float scale = MathF.Min(2, Room / picture.Width), wide = picture.Width * scale;
        var image = Add<RawImage>("Picture", (width - wide) / 2, Height, wide, picture.Height * scale, Color.White);
        image.Texture = picture;
        if (block.Link is { } link) MakeLink(image, link);
        Height += picture.Height * scale;
    }

    /// <summary>Each run has one label in each line that it touches.</summary>
    private IEnumerable<bool> Flow(List<PageRun> runs, float left, float room, Style common)
    {
        var line = new StringBuilder();
        float x = 0;
        foreach (PageRun run in runs)
        {
            var style = new Style(common.Size, run.Link is null ? common.Color : look.Link, common.IsBold || run.IsBold);
            // Words are measured without their trailing space, so its width is found as a
            // difference and added below. The run's label begins at start, and x is where the next
            // word goes.
            float start = x, space = Measure("i i", style) - Measure("ii", style);
            foreach (string word in Words(run.Text))
            {
                float wide = Measure(word.TrimEnd(), style);
                // With x at 560 in a room of 600, a word 50 wide goes to the next line. At x = 0 a
                // word is set however wide it is, or it would never find a line; a blank never
                // causes a break.
                if (word == "\n" || (x > 0 && wide > 0 && x + wide > room))
                {
                    AddLabel(line.ToString(), run.Link, left + start, style);
                    line.Clear();
                    start = x = 0;
                    Height += common.Size * LineHeight;
                    yield return true;
                }
                // Drops the "\n" itself and blanks at the start of a line.
                if (x == 0 && string.IsNullOrWhiteSpace(word)) continue;
                line.Append(word);
                x += word[^1] == ' ' ? wide + space : wide;
            }
            // The run ends but its line doesn't: Height stays, and the next run goes on at x.
            AddLabel(line.ToString(), run.Link, left + start, style);
            line.Clear();
            yield return true;
        }
        // Closes the last line only if something stands in it, so a br at the very end adds no
        // empty one.
        if (x > 0) Height += common.Size * LineHeight;
    }

    private float Measure(string text, Style style) => Write(_ruler, text, style).PreferredWidth;

    /// <summary>
    /// The ruler and the visible labels both go through here, so text is drawn with the font and
    /// size it was measured with.
    /// </summary>
    private TextLabel Write(TextLabel label, string text, Style style)
    {
        label.Font = style.IsBold ? look.Strong : null;
        label.FontSize = style.Size;
        label.WrapHorizontal = false;
        label.Align = TextAlign.MiddleLeft;
        label.Text = text;
        return label;
    }

    private void AddLabel(string text, string? link, float x, Style style)
    {
        text = text.TrimEnd();
        if (text.Length == 0) return;
        float wide = Measure(text, style), high = style.Size * LineHeight;
        TextLabel label = Write(Add<TextLabel>("Text", x, Height, wide, high, style.Color), text, style);
        if (link is null) return;
        // Inside the line's own height: at size 32 the line is 48 high and the underline begins 42
        // down.
        Add<Image>("Underline", x, Height + high - 2 * RuleHeight, wide, RuleHeight, style.Color);
        MakeLink(label, link);
    }

    private void MakeLink(Graphic graphic, string link)
    {
        graphic.IsTouchTarget = true;
        graphic.SceneObject.AddComponent<Button>().Click.Add(() => view.Follow(link));
    }

    private void DrawRule()
    {
        Add<Image>("Rule", Margin, Height, Room, RuleHeight, look.Line);
        Height += RuleHeight;
    }

    private T Add<T>(string name, float x, float y, float wide, float high, Color color) where T : Graphic
    {
        RectTransform place = WebView.AddRectangle(name, sheet);
        // The upper left corner is the origin. The engine's y grows upwards, hence the minus
        // below.
        place.AnchorMin = place.AnchorMax = place.Pivot = Vector2.UnitY;
        place.AnchoredPosition = new Vector2(x, -y);
        place.SizeDelta = new Vector2(wide, high);
        T graphic = place.SceneObject.AddComponent<T>();
        graphic.Color = color;
        graphic.IsTouchTarget = false;
        return graphic;
    }

    private readonly record struct Style(int Size, Color Color, bool IsBold);
}
