using Engine;
using Engine.Ui;

namespace Vandrix;

/// <summary>
/// Plays the lines of a walk while somebody still writes them to a file, and says how each has gone. The clock runs on, so that games on
/// several machines can be led through an evening together.
/// </summary>
public sealed class LiveWalk(string file, TextWriter report)
{
    private const int FramesBetweenLooks = 5;
    private const string Quit = "quit";

    private readonly Queue<string> _waiting = [];
    private InputScript? _playing;
    private string _line = "";
    private int _frame, _read;

    /// <summary>When a frame has been drawn.</summary>
    public void Look()
    {
        if (_frame++ % FramesBetweenLooks == 0) ReadFurther();
        if (_playing is null) Begin();
        if (_playing?.Walk is not { } walk) return;
        _playing.Feed(1);
        if (walk.WantedShot is { } shot) WalkWatch.WritePicture(shot);
        if (!walk.IsOver) return;
        _playing = null;
        if (walk.Failure is { } failure) GiveUp(failure);
        else report.WriteLine($"ok {_line}");
    }

    /// <summary>Up to the last line that is complete.</summary>
    private void ReadFurther()
    {
        if (!File.Exists(file)) return;
        string[] lines = File.ReadAllText(file).Split('\n');
        foreach (string line in lines[Math.Min(_read, lines.Length - 1)..^1])
            if (line.Trim() is { Length: > 0 } wish && !wish.StartsWith('#')) _waiting.Enqueue(wish);
        _read = lines.Length - 1;
    }

    private void Begin()
    {
        if (!_waiting.TryDequeue(out string? next)) return;
        _line = next;
        if (next == Quit)
        {
            Application.Quit();
            return;
        }
        try
        {
            _playing = InputScript.Parse(next, LabelTexts.TextOf, UrlScheme.UrlSchemeReceiver.Receive);
            if (_playing.Walk is null) GiveUp("this is no line of a walk");
        }
        catch (FormatException e) { GiveUp(e.Message); }
    }

    /// <summary>The lines that wait were written for another screen than this one.</summary>
    private void GiveUp(string reason)
    {
        (_playing, int dropped) = (null, _waiting.Count);
        _waiting.Clear();
        report.WriteLine($"failed {_line}: {reason}");
        if (dropped > 0) report.WriteLine($"  {dropped} further lines are left out");
        report.WriteLine("  These could have been tapped:");
        foreach (SceneObject open in ShownObjects.Pressable()) report.WriteLine($"    {ShownObjects.Describe(open)}");
    }
}
