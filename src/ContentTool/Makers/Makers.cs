namespace Vandrix.ContentTool;

/// <summary>Everything that is made by program out of the authored files.</summary>
internal static class Makers
{
    public static IEnumerable<Job> Jobs(SourceFolder source) => [.. HeroMaker.Jobs(source), .. StageMaker.Jobs(source), .. SpriteMaker.Jobs(source), .. SoundMaker.Jobs(source)];
}
