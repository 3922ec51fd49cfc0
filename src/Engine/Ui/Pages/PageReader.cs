/*
 * Read draws tokens one by one and hands them to Open, Close or Write, then picks the blocks of
 * one language. With no tree, the fields carry what is open: _block takes the text, and while it
 * is null the next text begins a paragraph. The bold count, link, lists and language are stamped
 * on runs and blocks as these are made. A reader holds the state of a single page, so each call of
 * Read makes its own.
 */
using System.Text.RegularExpressions;
using AngleSharp.Html;
using AngleSharp.Html.Parser;
using AngleSharp.Html.Parser.Tokens;
using AngleSharp.Text;

namespace Engine.Ui;

/// <summary>Turns HTML into blocks. It goes from tag to tag and builds no tree, so no depth of nesting costs time or stack.</summary>
internal sealed partial class PageReader
{
    private const int MostColumns = 8, DeepestList = 4, MostPictures = 32;

    private readonly List<PageBlock> _blocks = [];

    /// <summary>For each open list the number of its last item, or -1 if it has bullets.</summary>
    private readonly Stack<int> _lists = new();
    private PageBlock? _block;
    private string? _link;
    private string _language = "";
    private int _bold, _pictures;
    private bool _isHidden;

    /// <param name="language">of articles in several languages, only those in this one are kept, or else those in the first</param>
    public static List<PageBlock> Read(string html, string language)
    {
        var reader = new PageReader();
        using var source = new TextSource(html);
        using var tokenizer = new HtmlTokenizer(source, HtmlEntityProvider.Resolver);
        for (HtmlToken token; (token = tokenizer.Get()).Type != HtmlTokenType.EndOfFile;)
        {
            if (token.Type == HtmlTokenType.StartTag) reader.Open((HtmlTagToken)token, tokenizer);
            else if (token.Type == HtmlTokenType.EndTag) reader.Close(token.Name);
            else if (token.Type == HtmlTokenType.Character && !reader._isHidden) reader.Write(Spaces().Replace(token.Data, " "));
        }
        List<PageBlock> blocks = reader._blocks;
        // If no block has the wanted language, the first one named in the page takes its place:
        // asked for "fr", a page with "de" before "en" gives "de". Blocks without a language stay
        // in either case.
        if (!blocks.Exists(block => block.Language == language)) language = blocks.Find(static b => b.Language != "")?.Language ?? "";
        return blocks.FindAll(block => block.Language == "" || block.Language == language);
    }

    /// <summary>
    /// Since this turns line breaks of the source into spaces, a "\n" run can come only from a br
    /// tag. A no-break space lies outside the range and is kept.
    /// </summary>
    [GeneratedRegex(@"[\x00-\x20]+")]
    private static partial Regex Spaces();

    private void Open(HtmlTagToken tag, HtmlTokenizer tokenizer)
    {
        switch (tag.Name)
        {
            case "script" or "style" or "title" or "iframe" or "textarea":
                // The tokenizer doesn't know by itself which tags hold raw text. Told so, it gives
                // all up to the matching end tag as characters, which _isHidden keeps out of the
                // page.
                tokenizer.State = HtmlParseMode.Rawtext;
                _isHidden = true;
                break;
            case "article":
                _block = null;
                _language = tag.GetAttribute("lang");
                break;
            case "h1": Begin(new(BlockKind.Title)); break;
            case "h2" or "h3" or "h4" or "h5" or "h6": Begin(new(BlockKind.Heading)); break;
            case "p" or "div" or "table" or "blockquote": EndParagraph(); break;
            case "ul" or "ol": _lists.Push(tag.Name == "ol" ? 0 : -1); break;
            // An item outside any list counts as depth 1, and one in a sixth list is set like one
            // in the fourth.
            case "li": Begin(new(BlockKind.Item) { Marker = NextMarker(), Depth = Math.Clamp(_lists.Count, 1, DeepestList) }); break;
            case "tr": Begin(new(BlockKind.Row)); break;
            case "td" or "th": BeginCell(isHead: tag.Name == "th"); break;
            case "b" or "strong": _bold++; break;
            case "a": _link = tag.GetAttribute("href").Trim() is { Length: > 0 } target ? target : null; break;
            case "br": Write("\n"); break;
            case "hr": AddAlone(new(BlockKind.Rule)); break;
            // From the 33rd picture on, the tag is passed over.
            case "img" when _pictures++ < MostPictures:
                AddAlone(new(BlockKind.Picture) { Source = tag.GetAttribute("src"), Link = _link });
                break;
        }
    }

    private void Close(string name)
    {
        _isHidden = false;
        // A th counts as bold because BeginCell sets the count to 1 for it. The lower bound keeps
        // stray end tags from making later bold text plain.
        if (name is "b" or "strong" or "th") _bold = Math.Max(0, _bold - 1);
        else if (name == "a") _link = null;
        else if (name is "p" or "div" or "blockquote") EndParagraph();
        else if (name is "h1" or "h2" or "h3" or "h4" or "h5" or "h6" or "li" or "tr" or "table" or "ul" or "ol" or "article")
            _block = null;
        if (name is "ul" or "ol") _lists.TryPop(out _);
        if (name == "article") _language = "";
    }

    /// <summary>Inside an item or a cell, a paragraph begins nothing new.</summary>
    private void EndParagraph()
    {
        if (_block is not { Kind: BlockKind.Item or BlockKind.Row }) _block = null;
    }

    private string NextMarker()
    {
        // The number on the stack is that of the last item: at 2 it becomes 3 and the marker is
        // "3.". Bullets, and items outside a list, leave the stack as it is.
        if (!_lists.TryPeek(out int last) || last < 0) return "•";
        _lists.Push(_lists.Pop() + 1);
        return $"{last + 1}.";
    }

    private void BeginCell(bool isHead)
    {
        // Set and not added to, so that a bold tag left open in one cell doesn't reach into the
        // next.
        _bold = isHead ? 1 : 0;
        // Past the eighth column no cell is added, and the text goes on in the last one, where
        // Write puts it.
        if (_block is { Kind: BlockKind.Row, Cells.Count: < MostColumns }) _block.Cells.Add([]);
    }

    private PageBlock Begin(PageBlock block)
    {
        block.Language = _language;
        _blocks.Add(block);
        return _block = block;
    }

    private void AddAlone(PageBlock block)
    {
        Begin(block);
        // Text that follows must begin a paragraph, not land in the picture or rule.
        _block = null;
    }

    private void Write(string text)
    {
        // Blanks between tags would otherwise begin empty paragraphs, or give a row a cell before
        // its first td.
        if (text == " " && _block is not { Cells.Count: > 0 }) return;
        PageBlock block = _block ?? Begin(new(BlockKind.Paragraph));
        if (block.Cells.Count == 0) block.Cells.Add([]);
        block.Cells[^1].Add(new PageRun(text, _bold > 0, _link));
    }
}
