using System.Globalization;

namespace Engine;

/// <summary>
/// Input from a text, for tests and demonstrations: one action a line, behind the number of its frame.
/// <code>
/// 10 touch 270 700     finger 0 down, in pixels from the top left; a further number names another finger
/// 14 move 270 600
/// 20 lift
/// 25 tap 100 200       down and up in the next frame
/// 30 key W 45          held for 45 frames; without a number for 1
/// 80 type 你好 Ann
/// 90 wheel -2
/// 95 axis LeftX 0.5    of a gamepad
/// </code>
/// </summary>
public sealed class InputScript
{
    private readonly List<(int Frame, InputEvent Event)> _events = [];
    private readonly Dictionary<int, Vector2> _fingers = [];
    private int _next;

    private InputScript() { }

    /// <exception cref="FormatException">names the first line that cannot be read</exception>
    public static InputScript Parse(string text)
    {
        var script = new InputScript();
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            number++;
            string line = raw.Trim();
            if (line.Length == 0 || line[0] == '#') continue;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (!int.TryParse(words[0], out int frame) || frame < 0 || words.Length < 2 || !script.Read(frame, words, line))
                throw new FormatException($"{number}: cannot read \"{line}\"");
        }
        script._events.Sort(static (a, b) => a.Frame.CompareTo(b.Frame));
        return script;
    }

    /// <summary>Feeds what is due in this frame, before the frame begins.</summary>
    public void Feed(int frame)
    {
        for (; _next < _events.Count && _events[_next].Frame <= frame; _next++) Input.Feed(_events[_next].Event);
    }

    private bool Read(int frame, string[] words, string line)
    {
        switch (words[1])
        {
            case "touch": return Touch(InputKind.TouchDown, frame, words);
            case "move": return Touch(InputKind.TouchMove, frame, words);
            case "lift":
                int finger = 0;
                if (words.Length > 2 && !int.TryParse(words[2], out finger)) return false;
                Vector2 at = _fingers.GetValueOrDefault(finger);
                Add(frame, new InputEvent(InputKind.TouchUp, finger, at.X, at.Y));
                return true;
            case "tap":
                if (!Touch(InputKind.TouchDown, frame, words)) return false;
                _events.Add((frame + 1, _events[^1].Event with { Kind = InputKind.TouchUp }));
                return true;
            case "key":
                int length = 1;
                if (words.Length < 3 || !Enum.TryParse(words[2], out Key key) || (words.Length > 3 && !int.TryParse(words[3], out length))) return false;
                Add(frame, new InputEvent(InputKind.KeyDown, Code: (int)key));
                Add(frame + Math.Max(1, length), new InputEvent(InputKind.KeyUp, Code: (int)key));
                return true;
            case "type":
                Add(frame, new InputEvent(InputKind.Text, Text: line[(line.IndexOf("type", StringComparison.Ordinal) + 4)..].TrimStart()));
                return true;
            case "wheel":
                if (words.Length < 3 || !Number(words[2], out float steps)) return false;
                Add(frame, new InputEvent(InputKind.Wheel, Y: steps));
                return true;
            case "axis":
                if (words.Length < 4 || !Enum.TryParse(words[2], out PadAxis axis) || !Number(words[3], out float value)) return false;
                Add(frame, new InputEvent(InputKind.PadAxis, X: value, Code: (int)axis));
                return true;
            default: return false;
        }
    }

    private bool Touch(InputKind kind, int frame, string[] words)
    {
        int finger = 0;
        if (words.Length < 4 || !Number(words[2], out float x) || !Number(words[3], out float y) || (words.Length > 4 && !int.TryParse(words[4], out finger))) return false;
        _fingers[finger] = new Vector2(x, y);
        Add(frame, new InputEvent(kind, finger, x, y));
        return true;
    }

    private void Add(int frame, in InputEvent e) => _events.Add((frame, e));
    private static bool Number(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
