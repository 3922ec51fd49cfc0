namespace Engine;

/// <summary>Where mistakes in authored files go: into the log, or into the list of a check.</summary>
internal static class SourceErrors
{
    private static readonly HashSet<SourceError> s_logged = [];
    private static HashSet<SourceError>? s_list;

    public static void Report(SourceError error)
    {
        if (s_list is not null) s_list.Add(error);
        else if (s_logged.Add(error)) Log.Error(error.ToString());      // a style's mistakes would come back with each use
    }

    /// <summary>The files are read anew: what is still wrong is worth saying again.</summary>
    public static void Forget() => s_logged.Clear();

    /// <summary>What is reported while the action runs, each once, sorted.</summary>
    public static List<SourceError> Collect(Action action)
    {
        s_list = [];
        try
        {
            action();
            List<SourceError> all = [.. s_list];
            all.Sort(SourceError.Compare);
            return all;
        }
        finally { s_list = null; }
    }
}
