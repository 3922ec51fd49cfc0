using System.Globalization;
using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>How one move of a hero, or one card, is tried: the usual way, changed by its line in "drills.txt" and by the caller.</summary>
/// <param name="Text">the move ("attack", "action", "special" or "card"), then options as name=value, of which the last counts</param>
public sealed record DrillPlan(string Text)
{
    private static readonly string[][] s_lines =
    [
        .. File.ReadLines(Path.Combine(Resources.Folders[0], "../tests/Servers.Tests/Clients/Roster/drills.txt"))
            .Select(static line => line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries)),
    ];

    public string Move => Text.Split(' ')[0];
    public int Slot => (int)Number("slot", 0);

    /// <summary>"open", or beside the key of the "ownland", the "enemyland" or a "freeland".</summary>
    public string Place => Words("at").LastOrDefault("open");

    /// <summary>
    /// "spot=X/Y/Z/YAW" on an arena of one's own choice, in the place of <see cref="Place"/>: where the hero stands, and looks.
    /// </summary>
    public (Vector3 Place, float Yaw)? Spot => Words("spot") is [.., var last]
        && Array.ConvertAll(last.Split('/'),
            static text => float.Parse(text, CultureInfo.InvariantCulture)) is [var x, var y, var z, var yaw]
            ? (new Vector3(x, y, z), yaw)
            : null;

    /// <summary>Metres from the hero to the enemy.</summary>
    public float Distance => Number("distance", 2.2f);

    /// <summary>Metres that the enemy stands to the right, where the camera sees it.</summary>
    public float Aside => Number("aside", 0.6f);

    /// <summary>Metres that the friend stands farther ahead than beside the hero.</summary>
    public float FriendAhead => Number("friend", 0);

    /// <summary>Seconds for which the button is held.</summary>
    public float Hold => Number("hold", 1.6f);

    /// <summary>How often the move is made, each time as soon as the hero is free again.</summary>
    public int Times => (int)Number("times", 1);

    /// <summary>Seconds from the start in which the move shows what it does.</summary>
    public float Seconds => Number("seconds", Move switch { "action" => Hold + 2, "special" => 4.5f, _ => 3 });

    /// <summary>Seconds from the start to a stun, a death or an end in the middle of it.</summary>
    public float Middle => Number("middle", Move switch { "action" => Hold / 2, "special" => 1.8f, _ => 1.2f });

    /// <summary>
    /// What goes on beside it: the enemy "strikes" or is "guarded", "cheered" or "weak"; the hero is "ailing", "dying" or "charged",
    /// and "attacks", "acts", "runs", "plays" a card or "falls" afterwards.
    /// </summary>
    public bool With(string what) => Words("with").Contains(what);

    /// <summary>Whether it may "miss" or let somebody "fall" on special ground, though it did not on plain ground.</summary>
    public bool May(string what) => Words("may").Contains(what);

    /// <summary>Words that must all turn up in the traces; without any, some rule of the battle must have worked.</summary>
    public string[] Expected => Words("expect");

    /// <summary>Words of the text's promises whose occasion no drill brings about.</summary>
    public string[] Beyond => Words("beyond");

    /// <summary>Words of the things that are meant to stay.</summary>
    public string[] Stays => Words("stays");

    /// <summary>The heroes in whose hands a card looks different.</summary>
    public string[] Owners => Words("of");

    /// <param name="subject">a hero's file name, or a card's</param>
    public static DrillPlan Of(string subject, string move, string options = "")
    {
        IEnumerable<string> told = s_lines
            .Where(line => line is [var name, var what, ..] && name == subject && (what == move || what == "*"))
            .SelectMany(static line => line[2..]);
        return new DrillPlan(string.Join(' ', [move, .. told, options]));
    }

    public float Number(string name, float usual) =>
        Words(name) is [.., var last] ? float.Parse(last, CultureInfo.InvariantCulture) : usual;

    private string[] Words(string name) =>
    [
        .. from word in Text.Split(' ')
        where word.StartsWith(name + "=", StringComparison.Ordinal)
        from value in word[(name.Length + 1)..].Split(',')
        select value,
    ];
}
