using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Vandrix.ContentTool;

/// <summary>
/// Finds what the game's code loads as if it shipped with the program, although it lies only in a bundle. Out of the source tree that works:
/// the published game shows a white square in its place.
/// </summary>
internal sealed class LoadsInCode(Assembly game)
{
    /// <param name="shipped">paths without extension, as code asks for them</param>
    public IEnumerable<SourceError> Mistakes(IReadOnlyCollection<string> shipped, IReadOnlyCollection<string> bundled)
    {
        var flow = new TextFlow(game);
        IEnumerable<CodeText> asked = typeof(Resources).GetMethods()
            .Where(static method => method.IsGenericMethod && method.GetParameters() is [{ ParameterType: var type }] && type == typeof(string))
            .SelectMany(method => flow.TextsAt(TextFlow.Parameter(method, 0)));
        foreach (CodeText text in asked.Distinct())
        {
            if (text.Text.Length == 0 || shipped.Any(text.Fits) || bundled.FirstOrDefault(text.Fits) is not { } found) continue;
            (string file, int line) = PlaceOf(text);
            yield return new SourceError(
                file, line, 1, $"this is loaded as if it shipped with the program, but \"{found}\" lies only in a bundle (content/bundles.csv)");
        }
    }

    private static (string File, int Line) PlaceOf(CodeText text)
    {
        using FileStream symbols = File.OpenRead(Path.ChangeExtension(text.Method.Module.FullyQualifiedName, ".pdb"));
        using var provider = MetadataReaderProvider.FromPortablePdbStream(symbols);
        MetadataReader reader = provider.GetMetadataReader();
        var method = (MethodDefinitionHandle)MetadataTokens.EntityHandle(text.Method.MetadataToken);
        SequencePoint place = reader.GetMethodDebugInformation(method).GetSequencePoints()
            .Last(point => !point.IsHidden && point.Offset <= text.At);
        string file = reader.GetString(reader.GetDocument(place.Document).Name).Replace('\\', '/');
        return (file[(file.LastIndexOf("/src/", StringComparison.Ordinal) + 1)..], place.StartLine);
    }
}
