using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>
/// One line of a recipe: a part, a style of it, then options as name=value. Asking for a value notes what is wrong with it.
/// </summary>
public sealed class RecipeLine
{
    private readonly Recipe _recipe;
    private readonly int _number;
    private readonly int _column = 1;
    private readonly Dictionary<string, Word> _options = [];
    private readonly HashSet<string> _asked = [];

    public RecipeLine(Recipe recipe, int number, params ReadOnlySpan<Word> words)
    {
        (_recipe, _number) = (recipe, number);
        if (words.Length == 0) return;
        (Part, _column) = (words[0].Text, words[0].Column);
        int first = words.Length > 1 && !words[1].Text.Contains('=') ? 2 : 1;
        if (first == 2) (Style, _column) = (words[1].Text, words[1].Column);
        foreach (Word word in words[first..])
        {
            string[] pair = word.Text.Split('=', 2);
            if (pair.Length < 2) Mistake(word.Column, $"\"{word.Text}\" is no option: those are written name=value");
            else if (!_options.TryAdd(pair[0], new Word(word.Column, pair[1]))) Mistake(word.Column, $"{pair[0]} is told twice");
        }
    }

    public string Part { get; } = "";
    public string Style { get; } = "";
    public int LineNumber => _number;

    public IEnumerable<string> Names => _options.Keys;

    /// <summary>The options as they were written.</summary>
    public IEnumerable<Word> Options => _options.Select(pair => pair.Value with { Text = $"{pair.Key}={pair.Value.Text}" });

    public string Text(string name, string fallback)
    {
        _asked.Add(name);
        return _options.TryGetValue(name, out Word word) ? word.Text : fallback;
    }

    public float Number(string name, float fallback) => Text(name, "") is { Length: > 0 } text ? Number(name, text, fallback) : fallback;

    /// <summary>As many numbers as the fallback has.</summary>
    public float[] Numbers(string name, params float[] fallback)
    {
        if (Text(name, "") is not { Length: > 0 } text) return fallback;
        string[] words = text.Split(',');
        if (words.Length == fallback.Length) return [.. words.Select((word, i) => Number(name, word, fallback[i]))];
        Mistake(name, $"{words.Length} numbers instead of {fallback.Length}");
        return fallback;
    }

    public Vector3 Vector(string name, Vector3 fallback) =>
        Numbers(name, fallback.X, fallback.Y, fallback.Z) is var v ? new(v[0], v[1], v[2]) : default;

    /// <summary>One of the given words.</summary>
    public string Choice(string name, string fallback, params IEnumerable<string> known)
    {
        string text = Text(name, fallback);
        if (known.Contains(text)) return text;
        Mistake(name, $"no \"{text}\"{NearestName.Hint(text, known)}");
        return fallback;
    }

    /// <summary>A colour of the recipe's palette; "main:-0.2" is its darker, "main:0.2" its lighter tone.</summary>
    public Paint Paint(string name, string fallback) => Colour(name, Text(name, fallback));

    public Paint? PaintIfTold(string name) => Text(name, "") is { Length: > 0 } text ? Colour(name, text) : null;

    /// <summary>A colour that is told in the place of the style.</summary>
    public Paint PaintOf(string text) => Colour("", text);

    /// <summary>One number or several.</summary>
    public float[] List(string name, float fallback) =>
        Text(name, "") is { Length: > 0 } text ? [.. text.Split(',').Select(word => Number(name, word, fallback))] : [fallback];

    /// <summary>"0,.1/.2,.3,trim": groups of so many numbers, each perhaps with a colour behind it.</summary>
    public List<(float[] Numbers, Paint? Paint)> Places(string name, int count, int least)
    {
        string[][] groups = [.. Text(name, "").Split('/').Select(static group => group.Split(','))];
        if (groups.Length >= least && Array.TrueForAll(groups, group => group.Length == count || group.Length == count + 1))
            return [.. groups.Select(group => (
                Array.ConvertAll(group[..count], word => Number(name, word, 0)),
                group.Length > count ? Colour(name, group[count]) : (Paint?)null))];
        Mistake(name, $"{name} needs at least {least} places of {count} numbers, parted by \"/\"");
        return [];
    }

    /// <summary>Notes every option that the part never asked for.</summary>
    public void CheckAllAsked()
    {
        foreach (string unknown in _options.Keys.Where(name => !_asked.Contains(name)))
            Mistake(unknown, $"{(Part + " " + Style).Trim()} has no option \"{unknown}\"{NearestName.Hint(unknown, _asked)}");
    }

    /// <summary>A mistake in the part or its style.</summary>
    public void Mistake(string text) => Mistake(_column, text);

    /// <summary>A mistake in an option.</summary>
    public void Mistake(string option, string text) => Mistake(_options.TryGetValue(option, out Word word) ? word.Column : _column, text);

    private Paint Colour(string name, string text)
    {
        string[] words = text.Split(':');
        // A colour that another option told first is that one's mistake.
        bool isOwn = _options.ContainsKey(name) || !_options.Values.Any(word => word.Text == text);
        if (!ContentTool.Paint.TryParse(words[0], out Paint paint))
        {
            if (_recipe.Colours.TryGetValue(words[0], out paint)) paint = paint with { Name = words[0], Share = 1 };
            else if (isOwn) Mistake(name, $"no colour \"{words[0]}\"{NearestName.Hint(words[0], _recipe.Colours.Keys)}");
        }
        return words.Length > 1 ? paint.Tone(Number(name, words[1], 0)) : paint;
    }

    private void Mistake(int column, string text) => _recipe.Mistakes.Add(_recipe.File, _number, column, text);

    private float Number(string name, string text, float fallback)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out float value)) return value;
        Mistake(name, $"\"{text}\" is no number");
        return fallback;
    }
}
