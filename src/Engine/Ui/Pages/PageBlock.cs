namespace Engine.Ui;

internal enum BlockKind { Paragraph, Title, Heading, Item, Row, Picture, Rule }

/// <summary>Words of one look. A line break is a run of its own, "\n".</summary>
internal readonly record struct PageRun(string Text, bool IsBold, string? Link);

/// <summary>A part of a page that takes the whole width.</summary>
internal sealed class PageBlock(BlockKind kind)
{
    public BlockKind Kind => kind;

    /// <summary>Only a table's row has more than one.</summary>
    public List<List<PageRun>> Cells { get; } = [];

    /// <summary>What stands before an item, and in how many lists it lies.</summary>
    public string Marker { get; init; } = "";
    public int Depth { get; init; }

    /// <summary>A picture's address, and where a tap on it leads.</summary>
    public string Source { get; init; } = "";
    public string? Link { get; init; }

    /// <summary>That of the article around it; "" is for every reader.</summary>
    public string Language { get; set; } = "";
}
