namespace Engine;

/// <summary>
/// Input from a text, for tests and demonstrations: one action a line (docs/walks.md). A line that begins with a number is played
/// in that frame; all others make up a <see cref="Engine.Walk"/>.
/// </summary>
public sealed class InputScript
{
    private readonly List<(int Frame, InputEvent Event)> _events = [];
    private int _next;

    private InputScript() { }

    /// <summary>None when every line has its frame.</summary>
    public Walk? Walk { get; private set; }

    /// <param name="textOf">gives the words for a name such as "@MAIN.TX_OK" in the game's language</param>
    /// <param name="followLink">takes the address of a "link" line, as from the system</param>
    /// <exception cref="FormatException">names the first line that cannot be read</exception>
    public static InputScript Parse(string text, Func<string, string>? textOf = null, Action<string>? followLink = null)
    {
        var script = new InputScript();
        var actions = new InputActions();
        var walk = new Walk(actions, textOf ?? (name => name), followLink);
        var timed = new List<(int Frame, InputEvent Event)>();
        string[] lines = text.Split('\n', StringSplitOptions.TrimEntries);
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i];
            if (line.Length == 0 || line[0] == '#') continue;
            string[] halves = line.Split(' ', 2, StringSplitOptions.TrimEntries);
            if (!int.TryParse(halves[0], out int frame) && walk.TryAdd(i + 1, line)) script.Walk = walk;
            else if (frame >= 0 && char.IsAsciiDigit(line[0]) && halves.Length == 2 && actions.Read(halves[1]) is { } events)
                timed.AddRange(events.Select(e => (frame + e.Delay, e.Event)));
            else throw new FormatException($"{i + 1}: cannot read \"{line}\"");
        }
        script._events.AddRange(timed.OrderBy(static e => e.Frame));
        return script;
    }

    /// <summary>Feeds what is due in this frame, before the frame begins.</summary>
    public void Feed(int frame)
    {
        for (; _next < _events.Count && _events[_next].Frame <= frame; _next++) Input.Feed(_events[_next].Event);
        Walk?.Step();
    }
}
