namespace Vandrix.ContentTool;

/// <summary>One thing that is made by program.</summary>
/// <param name="Name">unique among all jobs</param>
/// <param name="Sources">the authored files that it is made from</param>
/// <param name="Code">the makers' code that it runs through, by the beginnings of its paths</param>
public sealed record Job(string Name, string[] Sources, string[] Code, Func<Mistakes, IEnumerable<MadeFile>> Make)
{
    /// <summary>Its own lines, where many things share a file.</summary>
    public string Recipe { get; init; } = "";
}
