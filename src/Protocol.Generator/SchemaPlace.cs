using Microsoft.CodeAnalysis.Text;

namespace Protocol.Generator;

/// <summary>Where something stands in the schema, for messages about it.</summary>
internal readonly struct SchemaPlace(string path, TextSpan span, LinePositionSpan lines)
{
    public readonly string Path = path;
    public readonly TextSpan Span = span;
    public readonly LinePositionSpan Lines = lines;
}
