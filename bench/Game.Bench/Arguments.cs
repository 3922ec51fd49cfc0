/*
 * Searches the raw words anew at each call, and reads lists and numbers out of what Text finds.
 */
namespace Game.Bench;

/// <summary>The command line: verbs, and options as "name=value".</summary>
internal sealed class Arguments(string[] words)
{
    public bool Wants(string verb) => words.Contains(verb);

    /// <summary>
    /// With name "seed", "seed=5" gives "5" and "seed=" gives an empty text, not null; of repeated
    /// options the first counts.
    /// </summary>
    public string? Text(string name) =>
        words.FirstOrDefault(word => word.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..];

    /// <summary>With commas between them.</summary>
    public string[]? List(string name) => Text(name)?.Split(',');

    public string Options => string.Join(' ', words.Where(static word => word.Contains('=')));

    public int Number(string name, int usual) => Text(name) is { } text ? int.Parse(text) : usual;
}
