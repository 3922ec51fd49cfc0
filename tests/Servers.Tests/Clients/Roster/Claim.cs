using System.Text.RegularExpressions;

namespace Servers.Tests.Clients;

/// <summary>Something that a move's English text promises.</summary>
/// <param name="Promise">the words of the text</param>
/// <param name="Sign">what a trace of it looks like</param>
public sealed record Claim(string Promise, Regex Sign)
{
    /// <summary>Lines of "PHRASE => SIGN", both regular expressions.</summary>
    private static readonly (Regex Phrase, Regex Sign)[] s_lines =
    [
        .. from line in File.ReadLines(Path.Combine(Resources.Folders[0], "../tests/Servers.Tests/Clients/Roster/claims.txt"))
           where line.Contains(" => ")
           let parts = line.Split(" => ")
           select (new Regex(parts[0], RegexOptions.IgnoreCase), new Regex(parts[1])),
    ];

    public static IEnumerable<Claim> In(string text) =>
        from line in s_lines let said = line.Phrase.Match(text) where said.Success select new Claim(said.Value, line.Sign);

    public bool IsBorneOutBy(string trace) => Sign.IsMatch(trace);
}
