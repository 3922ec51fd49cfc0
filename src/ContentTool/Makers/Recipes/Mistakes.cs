namespace Vandrix.ContentTool;

/// <summary>
/// What is wrong in the content, gathered from all its files and told at once. Makers go on after a mistake with a value that does no harm.
/// </summary>
public sealed class Mistakes
{
    private readonly HashSet<SourceError> _all = [];

    public int Count { get { lock (_all) return _all.Count; } }

    /// <summary>Each once, by file and place.</summary>
    public List<SourceError> All
    {
        get
        {
            lock (_all)
            {
                List<SourceError> sorted = [.. _all];
                sorted.Sort(SourceError.Compare);
                return sorted;
            }
        }
    }

    public void Add(SourceError mistake) { lock (_all) _all.Add(mistake); }

    /// <param name="line">from 1; 0 when the file as a whole is meant</param>
    public void Add(string file, int line, int column, string text) => Add(new SourceError(file, line, column, text));
}
