using Main;

namespace Servers.Game.Requests;

/// <summary>What players write for others to read. The client's own fields keep to the same rules.</summary>
internal static class PlayerText
{
    /// <summary>
    /// The text as it may be stored: banned words are masked. One that is too long, or holds characters that no field lets pass,
    /// is refused.
    /// </summary>
    /// <param name="limit">in UTF-16 units; below 1 for none</param>
    public static string Clean(Call call, string text, int limit, bool mayHaveLines = false)
    {
        Refuse.Unless(limit < 1 || text.Length <= limit);
        Refuse.Unless(!text.Any(c => (char.IsControl(c) && c != '\n') || MainUtility.IsInvalidChar(c, !mayHaveLines)));
        if (MainUtility.IsBlank(text)) return "";
        call.Tables.BannedWords.CheckWord(ref text);
        return text;
    }
}
