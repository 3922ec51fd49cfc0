using System.Text.RegularExpressions;

namespace Vandrix.ContentTool;

/// <summary>Cuts the heroes' common animator down to one role. One button does both, so sprinters only dash and all others only act.</summary>
internal static partial class HeroAnimator
{
    public static string For(string role, string common)
    {
        string[] lines = common.Split('\n');
        HashSet<string> lacked = [.. lines.Select(static line => State().Match(line).Groups["name"].Value).Where(state => Lacks(role, state))];
        var kept = new List<string>();
        bool isInLackedState = false;
        foreach (string line in lines)
        {
            if (!line.StartsWith("    ", StringComparison.Ordinal)) isInLackedState = lacked.Contains(State().Match(line).Groups["name"].Value);
            if (!isInLackedState && !lacked.Contains(Transition().Match(line).Groups["name"].Value)) kept.Add(line);
        }
        return string.Join('\n', kept);
    }

    /// <summary>Anybody can be tripped up.</summary>
    private static bool Lacks(string role, string state) => role == "sprinter"
        ? state.StartsWith("HeroAction", StringComparison.Ordinal)
        : state.Contains("Dash", StringComparison.Ordinal) && state != "Dash_Damage";

    [GeneratedRegex(@"^  (?<name>\w+)")]
    private static partial Regex State();

    [GeneratedRegex(@"-> (?<name>\w+)")]
    private static partial Regex Transition();
}
