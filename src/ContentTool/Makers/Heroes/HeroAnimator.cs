using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>Cuts the heroes' common animator down to one role. There is one button: sprinters dash with it, all others act.</summary>
internal static partial class HeroAnimator
{
    public static string For(string role, string common)
    {
        string[] lines = common.Split('\n');
        HashSet<string> lacked = [.. lines.Select(StateOf).Where(state => Lacks(role, state))];
        var kept = new List<string>();
        bool isInLackedState = false;
        foreach (string line in lines)
        {
            if (!line.StartsWith("    ", StringComparison.Ordinal)) isInLackedState = lacked.Contains(StateOf(line));
            if (!isInLackedState && !lacked.Contains(Transition().Match(line).Groups["name"].Value)) kept.Add(line);
        }
        return string.Join('\n', kept);
    }

    private static string StateOf(string line) => State().Match(line).Groups["name"].Value;

    /// <summary>Anybody can be tripped up.</summary>
    private static bool Lacks(string role, string state) => role == "sprinter"
        ? state.StartsWith("HeroAction", StringComparison.Ordinal)
        : state.Contains("Dash", StringComparison.Ordinal) && state != "Dash_Damage";

    [GeneratedRegex(@"^  (?<name>\w+)")]
    private static partial Regex State();

    [GeneratedRegex(@"-> (?<name>\w+)")]
    private static partial Regex Transition();
}
