namespace Engine;

/// <summary>A behaviour tree as an asset: its text, read and found free of mistakes.</summary>
public sealed class ExternalBehavior : Asset
{
    private ExternalBehavior(BehaviorOutline outline) => Outline = outline;

    internal BehaviorOutline Outline { get; }

    /// <exception cref="FormatException">tells all mistakes, each as "file:line: column: what is wrong"</exception>
    public static ExternalBehavior Parse(string text, string file)
    {
        var outline = new BehaviorOutline(BehaviorOutline.Line.AllOf(text, file));
        List<SourceError> mistakes = outline.Check();
        return mistakes.Count == 0 ? new ExternalBehavior(outline) : throw new FormatException(string.Join('\n', mistakes));
    }
}
