using System.Globalization;
using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>
/// Effects with gaps, "effects/patterns.txt": "pattern NAME option=usual ...", and below it the lines of a template, in which
/// "{option}" and "{option*2}" are filled in.
/// </summary>
internal sealed partial class EffectPatterns
{
    public const string File = "effects/patterns.txt";

    private readonly Dictionary<string, (RecipeLine Head, string Body)> _patterns = [];

    public EffectPatterns(SourceFolder source, Mistakes mistakes)
    {
        foreach ((RecipeLine head, string body) in Blocks(File, source.Has(File) ? source.Text(File) : "", mistakes))
        {
            if (head.Part != "pattern") head.Mistake($"no \"{head.Part}\": there are only patterns");
            else if (!_patterns.TryAdd(head.Style, (head, body))) head.Mistake($"the pattern {head.Style} is told twice");
        }
    }

    /// <summary>The lines of a file that begin at the margin, each with the indented ones below it as they stand.</summary>
    public static IEnumerable<(RecipeLine Head, string Body)> Blocks(string file, string text, Mistakes mistakes)
    {
        var recipe = new Recipe(file, "", mistakes);
        string[] lines = text.Split('\n');
        foreach ((int number, Word[] words) in Word.Lines(text).Where(static line => line.Words[0].Column == 1))
        {
            IEnumerable<string> body = lines.Skip(number).TakeWhile(static line => line.StartsWith(' '));
            yield return (new RecipeLine(recipe, number, words), string.Concat(body.Select(static line => line.TrimEnd() + "\n")));
        }
    }

    /// <summary>The text of a template; the pattern's own option "on" names the piece that it is built on.</summary>
    /// <param name="line">is asked for the options, and told the mistakes</param>
    /// <param name="look">values for options that the line leaves out, before the pattern's own</param>
    public string Fill(string pattern, string name, RecipeLine line, IReadOnlyDictionary<string, string> look)
    {
        if (!_patterns.TryGetValue(pattern, out (RecipeLine Head, string Body) found))
        {
            line.Mistake($"no pattern \"{pattern}\"{NearestName.Hint(pattern, _patterns.Keys)}");
            return $"{name} < effects/pieces/Once\n";
        }
        return $"{name} < effects/pieces/{found.Head.Text("on", "Once")}\n" + FillGaps(found.Body, line, option =>
        {
            string value = line.Text(option, look.GetValueOrDefault(option) ?? found.Head.Text(option, ""));
            if (value.Length == 0) line.Mistake($"the pattern {pattern} needs {option}=");
            return value;
        });
    }

    /// <param name="line">is told the mistakes</param>
    public static string FillGaps(string body, RecipeLine line, Func<string, string> valueOf) => Gap().Replace(body, gap =>
    {
        string option = gap.Groups["option"].Value, value = valueOf(option);
        if (!gap.Groups["number"].Success) return value;
        if (!float.TryParse(value, CultureInfo.InvariantCulture, out float given)) line.Mistake(option, $"\"{value}\" is no number");
        float number = float.Parse(gap.Groups["number"].Value, CultureInfo.InvariantCulture);
        return TreeWriter.Number(gap.Groups["sign"].Value switch { "*" => given * number, "-" => given - number, _ => given + number });
    });

    [GeneratedRegex(@"\{(?<option>[a-z]+)((?<sign>[-*+])(?<number>-?[\d.]+))?\}")]
    private static partial Regex Gap();
}
