using System.Runtime.InteropServices;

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

    /// <summary>Of all components, in the order of the file. PERF: one list instead of two small ones a component.</summary>
    public List<FieldNode> Fields { get; } = [];
    public List<SourceError> Errors { get; } = [];

    public ReadOnlySpan<char> this[Piece piece] => text.AsSpan(piece.Start, piece.Length);

    public SourceError ErrorAt(int at, string what)
    {
        ReadOnlySpan<char> before = text.AsSpan(0, Math.Min(at, text.Length));
        return new SourceError(name, before.Count('\n') + 1, before.Length - before.LastIndexOf('\n'), what);
    }
}

/// <summary>An object's line with all that belongs to it. Components and children are chains.</summary>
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
    public ComponentNode? FirstComponent;
    public ObjectNode? FirstChild, Next;

    /// <summary>The lines behind a "---": they change what the lines before it have made.</summary>
    public ObjectNode? Over;
    private ComponentNode? _lastComponent;
    private ObjectNode? _lastChild;

    public void Add(ComponentNode component)
    {
        if (_lastComponent is null) FirstComponent = component;
        else _lastComponent.Next = component;
        _lastComponent = component;
    }

    public void Add(ObjectNode child)
    {
        if (_lastChild is null) FirstChild = child;
        else _lastChild.Next = child;
        _lastChild = child;
    }
}

/// <summary>A component with its fields, which stand side by side in <see cref="TreeFile.Fields"/>.</summary>
internal sealed class ComponentNode(Piece type, int firstField)
{
    public ComponentNode? Next;
    public int FieldCount;
    public Piece Type => type;

    public ReadOnlySpan<FieldNode> FieldsIn(TreeFile file) => CollectionsMarshal.AsSpan(file.Fields).Slice(firstField, FieldCount);
}

/// <summary>`field[2].inner = value` or `Event += target.Method`; without a name it is an argument.</summary>
internal readonly record struct FieldNode(Piece Field, Piece Value, bool IsBinding);
