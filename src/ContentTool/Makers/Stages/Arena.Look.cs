namespace Vandrix.ContentTool;

// The time of day, and how the stage is shown before a battle.
public sealed partial class Arena
{
    private static readonly string[] s_dayColours =
        ["top", "middle", "horizon", "ground", "mood1", "mood2", "sun", "sun1", "sun2", "shade", "fog"];

    private readonly List<RecipeLine> _shots = [];

    /// <summary>All lamps are lit: "sky day evening=1".</summary>
    private readonly bool _isEvening;

    /// <summary>None: the sky and light that all stages share.</summary>
    public RecipeLine? Day { get; private set; }

    /// <summary>None: all has its own colours everywhere.</summary>
    public RecipeLine? Gradation { get; private set; }

    /// <summary>From blue's end; red sees them turned by half a circle.</summary>
    public IReadOnlyList<RecipeLine> Shots => _shots;

    /// <summary>
    /// The sky from top to ground and its two moods toward the evening; what the sun, the shade and the fog add. All are plain colours.
    /// </summary>
    private void SkyDay(RecipeLine line)
    {
        Day = line;
        foreach (string name in s_dayColours) line.Text(name, "");
        line.Numbers("reach", 40, 430);
        line.Number("evening", 0);
        line.Choice("tint", "", "", "embers");
        line.Number("height", 50);
    }

    /// <summary>The colours by which the stage's are multiplied, from its middle out to its rim.</summary>
    private void GradationCircle(RecipeLine line)
    {
        Gradation = line;
        foreach (string name in (ReadOnlySpan<string>)["from", "to", "strength"]) line.Number(name, 0);
        line.Paint("inner", "#ffffff");
        line.Paint("outer", "#ffffff");
    }

    /// <summary>
    /// The camera flies "from" one place "to" another, and has one thing to "look" at, or from it "past" to a second one.
    /// </summary>
    private void FlightShot(RecipeLine line)
    {
        if (!_shots.Contains(line)) _shots.Add(line);
        foreach (string name in (ReadOnlySpan<string>)["from", "to", "look", "past"]) line.Vector(name, default);
        line.Number("seconds", 5);
    }
}
