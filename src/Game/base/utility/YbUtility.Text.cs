using System.Text;

namespace Vandrix;

public static partial class YbUtility
{
    private const string DefaultComment = "#";
    private static readonly char[] s_defaultDelimiters = [',', '\r', '\n', '\t', ' ', '\t'];

    /// <summary>The bytes of a character.</summary>
    public enum ByteSize { One = 0, Two = 1 }

    public static bool IsByteArrayAvailable(byte[]? bytes) => !IsNullOrEmptyArray(bytes);

    /// <summary>With one byte a character loses its upper half.</summary>
    public static byte[] ConvertStrToBytes(string str, ByteSize byteSize) =>
        byteSize == ByteSize.Two ? Encoding.Unicode.GetBytes(str) : Array.ConvertAll(str.ToCharArray(), static c => (byte)c);

    public static string ConvertBytesToStr(byte[] bytes, ByteSize byteSize) =>
        byteSize == ByteSize.Two ? Encoding.Unicode.GetString(bytes, 0, bytes.Length & ~1) : Encoding.Latin1.GetString(bytes);

    public static string AppendStringList(string[]? strings, string delimiter) => strings is null ? "" : string.Join(delimiter, strings);

    /// <param name="isAddLast">one more delimiter at the end</param>
    public static string GetCombinedListDelimiter<T>(IEnumerable<T>? sequence, string delimiter, bool isAddLast) =>
        sequence is null || !sequence.Any() ? "" : string.Join(delimiter, sequence) + (isAddLast ? delimiter : "");

    /// <summary>HERO_NAME becomes HeroName.</summary>
    public static string ToUcc(string token) =>
        string.Concat(
            token.Split([' ', '_'], StringSplitOptions.RemoveEmptyEntries)
                .Select(static piece => char.ToUpperInvariant(piece[0]) + piece[1..].ToLowerInvariant()));

    public static string GetIndent(int level) => new('\t', Math.Max(0, level));

    // The rows of a text, cut into tokens. Neighbouring delimiters have an empty token between them. Rows without any text and
    // those whose first token begins with the comment mark are left out; none when no row is left.

    public static List<string[]>? SplitFileToTokenList(TextAsset? text) => SplitFileToTokenList(text, s_defaultDelimiters);
    public static List<string[]>? SplitFileToTokenList(TextAsset? text, char[] delimiters) =>
        SplitFileToTokenList(text, delimiters, DefaultComment);

    public static List<string[]>? SplitFileToTokenList(TextAsset? text, char[] delimiters, string comment) =>
        text == null ? null : SplitFileToTokenList(text.Text, delimiters, comment);

    public static List<string[]>? SplitFileToTokenList(string text) => SplitFileToTokenList(text, s_defaultDelimiters);
    public static List<string[]>? SplitFileToTokenList(string text, char[] delimiters) =>
        SplitFileToTokenList(text, delimiters, DefaultComment);

    public static List<string[]>? SplitFileToTokenList(string text, char[] delimiters, string comment)
    {
        List<string[]> rows = [];
        foreach (string line in text.Split('\n'))
        {
            string[] tokens = line.Split(delimiters);
            if (Array.Exists(tokens, static token => token.Length > 0) && !tokens[0].StartsWith(comment, StringComparison.Ordinal))
                rows.Add(tokens);
        }
        return rows.Count > 0 ? rows : null;
    }
}
