/*
 * Converts between a text and its quoted form in a `.tree` file; Unquote takes off quotes and
 * resolves escapes, Quote adds them.
 */
using System.Text;

namespace Engine;

/// <summary>Texts in quotes, with `\n`, `\t`, `\"` and `\\` inside.</summary>
internal static class TreeText
{
    /// <summary>Text without quotes stays as it is.</summary>
    public static string Unquote(ReadOnlySpan<char> text, int at)
    {
        if (text.Length == 0 || text[0] != '"') return text.ToString();
        // Catches a lone quote as well as `"a"b`, where the last character is no quote.
        if (text.Length == 1 || text[^1] != '"') throw new TreeException(at, "nothing may follow the closing quote");
        text = text[1..^1];
        if (!text.ContainsAny('\\', '"')) return text.ToString();
        var result = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            // The 1 stands for the opening quote, which was cut off, so the place still fits the
            // file.
            if (text[i] == '"') throw new TreeException(at + 1 + i, "a quote inside a text is written \\\"");
            if (text[i] != '\\') { result.Append(text[i]); continue; }
            i++;
            result.Append(text[i] switch
            {
                'n' => '\n',
                't' => '\t',
                '"' or '\\' => text[i],
                _ => throw new TreeException(at + i, $"\\{text[i]} is not known: \\n, \\t, \\\" and \\\\ are"),
            });
        }
        return result.ToString();
    }

    /// <summary>Quotes only where the text needs them.</summary>
    public static string Quote(string text)
    {
        // An empty text is not plain: without quotes nothing would be left to read.
        bool isPlain = text.Length > 0;
        foreach (char c in text) isPlain &= char.IsLetterOrDigit(c) || c is '_' or '-' or '.';
        // Backslashes are doubled first; later, the ones added for quotes, line breaks and tabs
        // would be doubled too.
        return isPlain ? text : $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\n").Replace("\t", "\\t")}\"";
    }
}
