namespace Vandrix.ContentTool;

/// <summary>
/// content watch: builds whenever an authored file changes. A game that runs finds the new list of bundles with its next look at the
/// server.
/// </summary>
internal static class WatchVerb
{
    private const int Patience = 150;                   // milliseconds: editors write a file in several steps

    /// <param name="arguments">the folders, as for a build</param>
    /// <returns>the exit code, when the arguments are wrong; else it goes on until it is stopped</returns>
    public static int Run(string[] arguments)
    {
        if (arguments is not [var content, _, _] || !Directory.Exists(content))
        {
            Console.Error.WriteLine("content watch CONTENT_FOLDER BUILT_FOLDER BUNDLE_FOLDER");
            return 2;
        }
        using var changed = new AutoResetEvent(initialState: true);
        using var watcher = new FileSystemWatcher(content) { IncludeSubdirectories = true };
        void Note(object sender, EventArgs e) => changed.Set();
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Deleted += Note;
        watcher.Renamed += Note;
        watcher.Error += Note;
        watcher.EnableRaisingEvents = true;
        while (true)
        {
            changed.WaitOne();
            while (changed.WaitOne(Patience)) { }
            // A file that goes while it is read is a change, too: the next build follows.
            try { BuildVerb.Run(arguments); }
            catch (Exception e) when (e.GetBaseException() is IOException) { Console.Error.WriteLine(e.GetBaseException().Message); }
        }
    }
}
