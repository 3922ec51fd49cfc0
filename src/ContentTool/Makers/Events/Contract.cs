/*
 * Holds the contract's lines for two separate uses: Events yields the type and clip pairs that
 * EventMaker looks for, and CheckAnimators compares the other lines with the animator controllers.
 * Those other lines depend on their order, since an "animator PATH" line sets the controller
 * against which the lines after it are checked. Without the contract's file there are no lines, so
 * nothing is asked for and nothing is noted.
 */
namespace Vandrix.ContentTool;

/// <summary>What the game's code asks of animators and clips by name: "clips/contract.txt".</summary>
internal sealed class Contract(SourceFolder source)
{
    public const string File = "clips/contract.txt";
    private readonly (int Number, Word[] Words)[] _lines = source.Has(File) ? [.. Word.Lines(source.Text(File))] : [];

    /// <summary>The events that every hero must have.</summary>
    public IEnumerable<(string Type, string Clip)> Events =>
        from line in _lines where line.Words[0].Text == "event" from clip in line.Words.Skip(2) select (line.Words[1].Text, clip.Text);

    public void CheckAnimators(Mistakes mistakes)
    {
        (string Path, AnimatorController? Controller) animator = ("", null);
        foreach ((int number, Word[] words) in _lines.Where(static line => line.Words[0].Text != "event"))
        {
            // A controller that could not be read stays null, so the lines below it are passed
            // over and its file gets one mistake instead of one for every name.
            if (words is [{ Text: "animator" }, var path]) animator = (path.Text, Read(path.Text, mistakes));
            else if (animator.Controller == null) continue;
            else if (NamesOf(animator.Controller, words[0].Text) is not { } known)
                mistakes.Add(
                    File, number, words[0].Column, $"no \"{words[0].Text}\": there are float, int, bool, trigger, layer, state and tag");
            else
                foreach (Word word in words[1..].Where(word => !known.Contains(word.Text)))
                    mistakes.Add(
                        animator.Path,
                        0,
                        0,
                        $"the game needs the {words[0].Text} {word.Text} ({File}:{number}){NearestName.Hint(word.Text, known)}");
        }
    }

    private AnimatorController? Read(string path, Mistakes mistakes)
    {
        try { return AnimatorController.Parse(source.Text(path), path); }
        catch (Exception e) when (e is FormatException or IOException)
        {
            mistakes.Add(path, 0, 0, e.Message);
            return null;
        }
    }

    /// <summary>
    /// Null stands for an unknown kind, an empty array for a known kind of which the controller has
    /// none. Blanks in a layer's name become "_", since a name in the contract is a single word:
    /// "Base Layer" is asked for as Base_Layer.
    /// </summary>
    private static string[]? NamesOf(AnimatorController controller, string kind) => kind switch
    {
        "layer" => [.. controller.Layers.Select(static layer => layer.Name.Replace(' ', '_'))],
        "state" => [.. controller.Layers.SelectMany(static layer => layer.States).Select(static state => state.Name)],
        "tag" => [.. controller.Layers.SelectMany(static layer => layer.States).Select(static state => state.Tag)],
        _ =>
            Enum.TryParse(kind, ignoreCase: true, out ParameterKind wanted)
                ? [.. controller.Parameters.Where(parameter => parameter.Kind == wanted).Select(static parameter => parameter.Name)]
                : null,
    };
}
