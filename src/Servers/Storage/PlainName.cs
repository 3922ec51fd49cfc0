namespace Servers.Storage;

/// <summary>How names are kept to be found by any part of them. Capital letters make no difference.</summary>
internal static class PlainName
{
    /// <summary>Above every character that a name can hold.</summary>
    public const string PastEveryEnd = "\uFFFF";

    public static string Of(string name) => name.Trim().ToLowerInvariant();

    /// <summary>The name without its first letters, for each number of them.</summary>
    /// <remarks>PERF: with the ends of the names in an index, a word in the middle is found as fast as one in front.</remarks>
    public static IEnumerable<string> EndsOf(string name)
    {
        string plain = Of(name);
        return Enumerable.Range(0, plain.Length).Select(start => plain[start..]);
    }
}
