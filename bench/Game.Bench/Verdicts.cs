/*
 * Prints what the clients of each match saw and counts errors, matches whose clients disagree and
 * replays that differ, for ToString to sum up.
 */
namespace Game.Bench;

/// <summary>Whether the clients of each match, and its replay, have seen the same end.</summary>
internal sealed class Verdicts
{
    private int _matches, _errors, _disagreements, _replayDisagreements;

    public void Note(string error) => Console.WriteLine($"  error {++_errors}: {error}");

    public void Judge(string[] outcomes, string replayed)
    {
        Console.WriteLine($"match {++_matches}: {string.Join("\n  but: ", outcomes.Distinct())}");
        if (outcomes.Distinct().Count() > 1) _disagreements++;
        // The replay is held against the first client's outcome only, so it can match even where
        // the clients disagree.
        if (replayed == outcomes[0]) return;
        Console.WriteLine($"  replay: {replayed}");
        _replayDisagreements++;
    }

    public override string ToString() =>
        $"matches={_matches} errors={_errors} disagreements={_disagreements} replay_disagreements={_replayDisagreements}";
}
