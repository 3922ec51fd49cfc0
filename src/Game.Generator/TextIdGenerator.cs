/*
 * Writes one enum source at compile time for each CSV file directly inside a folder named "texts".
 * Initialize pairs an enum name with the file's content, and Enumeration turns the lines into
 * members, using English for the summary and KeyOf for the value. The pairs compare by their
 * strings, so unchanged files need no new output.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security;
using System.Text;
using Microsoft.CodeAnalysis;

namespace GameGenerator;

/// <summary>Turns the authored texts into one enumeration per group: Common.csv gives TEXT_ID_COMMON. A text's value is its key.</summary>
[Generator]
public sealed class TextIdGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var groups = context.AdditionalTextsProvider.Where(
            file => file.Path.EndsWith(".csv", StringComparison.Ordinal) && Path.GetFileName(Path.GetDirectoryName(file.Path)) == "texts")
            .Select((file, cancel) => (Name: "TEXT_ID_"
                + Path.GetFileNameWithoutExtension(file.Path).ToUpperInvariant(), Text: file.GetText(cancel)!.ToString()));
        context.RegisterSourceOutput(
            groups, (output, group) => output.AddSource(group.Name + ".g.cs", Enumeration(group.Name, group.Text)));
    }

    private static string Enumeration(string name, string text)
    {
        var code = new StringBuilder($"namespace Vandrix;\n\npublic enum {name}\n{{\n");
        var known = new HashSet<string>();
        // The first line holds no text and is skipped.
        foreach (string line in text.Split('\n').Skip(1))
        {
            // Of lines with the same id the first wins, since a repeated enum member would not
            // compile.
            string id = line.Split(',')[0].Trim();
            // The content tool tells what is wrong with the other lines.
            if (id.Length == 0 || !id.All(c => c < 128 && (char.IsLetterOrDigit(c) || c == '_')) || char.IsDigit(id[0]) || !known.Add(id))
                continue;
            // Escaped because characters such as < or & would break the XML comment.
            code.Append($"    /// <summary>{SecurityElement.Escape(English(line, id.Length + 1))}</summary>\n    {id} = {KeyOf(id)},\n");
        }
        return code.Append("}\n").ToString();
    }

    /// <summary>The cell that begins there.</summary>
    private static string English(string line, int start)
    {
        if (start >= line.Length) return "";
        bool isQuoted = line[start] == '"';
        // A quoted cell ends at a quote and comma, so "Hi, you",x gives Hi, you. Without an end
        // the rest of the line counts.
        int end = line.IndexOf(isQuoted ? "\"," : ",", start + 1, StringComparison.Ordinal);
        return (end < 0 ? line.Substring(start) : line.Substring(start, end - start)).Trim('"', '\r');
    }

    private static int KeyOf(string id)
    {
        int key = 0;
        // "AB" gives 65 * 31 + 66 = 2081. Long ids wrap around, whatever overflow checking the
        // build uses.
        foreach (char c in id) key = unchecked(key * 31 + c);
        return key;
    }
}
