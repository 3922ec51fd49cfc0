namespace Engine;

/// <summary>A piece of a file's text.</summary>
internal readonly record struct Piece(int Start, int Length)
{
    public int End => Start + Length;
}

/// <summary>A `.tree` file as it was read: lines turned into objects, components and values that are still text.</summary>
internal sealed class TreeFile(string name, string text)
{
    /// <summary>As messages call it.</summary>
    public string Name => name;
    public string Text => text;
    public List<ObjectNode> Roots { get; } = [];
    public List<SourceError> Errors { get; } = [];

    public ReadOnlySpan<char> this[Piece piece] => text.AsSpan(piece.Start, piece.Length);

    public SourceError ErrorAt(int at, string what)
    {
        ReadOnlySpan<char> before = text.AsSpan(0, Math.Min(at, text.Length));
        return new SourceError(name, before.Count('\n') + 1, before.Length - before.LastIndexOf('\n'), what);
    }
}

/// <summary>An object's line with all that belongs to it.</summary>
internal sealed class ObjectNode
{
    public int At;

    /// <summary>A path when it reaches into what is already there; null when the nested template names it.</summary>
    public string? Name;
    public bool IsPath;
    public TreePlace Place;
    public string? Layer, Tag;
    public bool? IsActive;
    public Piece Nested;
    public List<Piece>? Styles;
    public List<ComponentNode>? Components;
    public List<ObjectNode>? Children;
}

/// <summary>A component with its fields.</summary>
internal sealed class ComponentNode(Piece type)
{
    public Piece Type => type;
    public List<Piece>? Arguments;
    public List<FieldNode>? Fields;
}

/// <summary>`field[2].inner = value` or `Event += target.Method`.</summary>
internal readonly record struct FieldNode(Piece Field, Piece Value, bool IsBinding);
