namespace Engine;

/// <summary>Where mistakes in authored files go: into the log, or into the list of a check.</summary>
internal static class SourceErrors
{
    private static HashSet<SourceError>? s_list;

    public static void Report(SourceError error)
    {
        if (s_list is not null) s_list.Add(error);
        else Log.Error(error.ToString());
    }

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
