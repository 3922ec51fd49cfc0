namespace Engine.Testing;

/// <summary>Keeps what is logged as an error during tests, in place of printing it. What a test does not take fails it.</summary>
public static class LoggedErrors
{
    private static readonly List<Entry> s_entries = [];

    public readonly record struct Entry(string Text, string Stack, LogKind Kind)
    {
        public override string ToString() => $"{Text}\n{Stack}".TrimEnd();
    }

    /// <summary>From now on, for the rest of the process.</summary>
    public static void Collect()
    {
        Log.IsPrinted = false;
        Log.Written -= Listen;
        Log.Written += Listen;
    }

    /// <summary>The texts of the errors that a test has expected, for it to assert.</summary>
    public static string[] Take() => [.. Take(static _ => true).Select(static entry => entry.Text)];

    public static List<Entry> Take(Predicate<Entry> which)
    {
        lock (s_entries)
        {
            List<Entry> taken = s_entries.FindAll(which);
            s_entries.RemoveAll(which);
            return taken;
        }
    }

    internal static bool IsEmpty
    {
        get
        {
            lock (s_entries) return s_entries.Count == 0;
        }
    }

    internal static string[] Peek()
    {
        lock (s_entries) return [.. s_entries.Select(static entry => entry.Text)];
    }

    private static void Listen(string text, string stack, LogKind kind)
    {
        if (kind < LogKind.Error) return;
        lock (s_entries) s_entries.Add(new Entry(text, stack, kind));
    }
}
