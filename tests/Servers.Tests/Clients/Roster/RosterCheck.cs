using System.Globalization;
using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>
/// Has heroes make their moves and play cards: undisturbed, then stunned, knocked out and broken off in the middle. It notes each move
/// that logs an error, does nothing, leaves something behind or comes out otherwise on another client.
/// </summary>
/// <param name="tell">gets a line for each move and each finding</param>
public sealed class RosterCheck(IDrillMatch match, Action<string> tell)
{
    public const string Error = "errors", Untrue = "untrue";
    public const string WithoutEffect = "without_effect", LeftBehind = "left_behind", OutOfSync = "out_of_sync";
    public static readonly string[] Moves = ["attack", "action", "special"];

    /// <summary>What only a hero's own client knows.</summary>
    private static readonly string[] s_private = ["gauge", "camera", "is knocked", "is rid of", "cards are ready", "a land grows"];

    private const int FramesPerSecond = 30, TakeOverSeconds = 7, LongestWaitSeconds = 60, SettlingFrames = 36, SettlingTurns = 8;
    private const float LifeTolerance = 0.05f, PlaceTolerance = 1.5f, SettledTolerance = 0.3f;

    private (string Hero, int[] Cards) _cast = ("", []);
    private bool _isUsable;

    public List<(string Kind, string Text)> Findings { get; } = [];

    /// <summary>The promises of texts that were held against what happened.</summary>
    public int Claims { get; private set; }

    /// <summary>Beside the undisturbed try.</summary>
    public string[] Troubles { get; init; } = ["stun", "death", "break"];

    /// <summary>Added to every plan.</summary>
    public string Options { get; init; } = "";

    /// <summary>The card in the first slot, before three that do nothing by lying in the deck.</summary>
    public static int[] DeckWith(int card) => [card, .. new[] { 100001, 110001, 120001, 200001 }.Except([card]).Take(3)];

    public static int Frames(float seconds) => (int)MathF.Round(seconds * FramesPerSecond);

    /// <summary>A sprinter needs a run-up.</summary>
    public static DrillPlan PlanOf(string hero, string move, string options)
    {
        bool dashes = move == "action" && File.ReadLines(Path.Combine(Resources.Folders[0], $"heroes/{hero}.txt"))
            .Any(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is ["role", "sprinter"]);
        DrillPlan plan = DrillPlan.Of(hero, move, options);
        return dashes ? new DrillPlan("action distance=12 aside=0 hold=2 expect=foe " + plan.Text) : plan;
    }

    public void Hero(string hero, params string[] moves)
    {
        Use(hero, DeckWith(100001));
        (string Name, DrillPlan Plan)[] tries = [.. moves.Select(move => ($"{hero} {move}", PlanOf(hero, move, Options)))];
        foreach ((string name, DrillPlan plan) in tries) Try(name, plan, null);
        foreach (string trouble in Troubles)
            foreach ((string name, DrillPlan plan) in tries.Where(static one => one.Plan.Move != "attack")) Try(name, plan, trouble);
    }

    /// <summary>Tries up to four cards in one deck.</summary>
    public void Cards(string hero, params (int Id, string File)[] cards)
    {
        int[] ids = [.. cards.Select(static card => card.Id)];
        Use(hero, [.. ids.Union(DeckWith(ids[0])).Take(KyGameDefine.CARD_DECK_SLOT_NUM)]);
        (string Name, DrillPlan Plan)[] tries =
            [.. cards.Select((card, slot) => ($"{hero} {card.File}", DrillPlan.Of(card.File, "card", $"slot={slot} {Options}")))];
        foreach (string? trouble in (string?[])[null, .. Troubles])
            foreach ((string name, DrillPlan plan) in tries) Try(name, plan, trouble);
    }

    private static bool IsRule(string trace) => !trace.StartsWith("shows ", StringComparison.Ordinal);

    private static (float Life, Vector3 Place) StateIn(string line)
    {
        float[] numbers = [.. line.Split(';').Skip(1).Select(static text => float.Parse(text, CultureInfo.InvariantCulture))];
        return (numbers[0], new Vector3(numbers.AsSpan(1)));
    }

    private static IEnumerable<string> Differences(string[][] states, float metres) =>
        from pair in states.Skip(1).SelectMany(others => states[0].Zip(others))
        let own = StateIn(pair.First)
        let other = StateIn(pair.Second)
        where MathF.Abs(own.Life - other.Life) > LifeTolerance || Vector3.Distance(own.Place, other.Place) > metres
        select $"life and place {pair.First} against {pair.Second}";

    private void Use(string hero, int[] cards)
    {
        _cast = (hero, cards);
        _isUsable = false;
    }

    private void Try(string name, DrillPlan plan, string? trouble)
    {
        if (trouble is not null) name += ", " + trouble;
        int before = Findings.Count;
        try
        {
            if (!_isUsable) match.Begin(_cast.Hero, _cast.Cards);
            match.Tell("arrange " + plan.Text);
            Settle();
            match.Tell("play");
            match.Step(Frames(trouble is null ? plan.Seconds : plan.Middle));
            if (trouble is null) Judge(name, plan, match.Tell("traces"), string.Join(' ', match.Tell("text " + name)[0]));
            else if (trouble == "break") match.BreakOff();
            else match.Tell(trouble);
            WaitForCalm(name, trouble == "break" ? TakeOverSeconds : 1);
            if (trouble != "break")
                foreach (string difference in Differences(match.Tell("state"), PlaceTolerance)) Note(OutOfSync, name, difference);
            foreach (string complaint in match.Tell("complaints").SelectMany(static lines => lines).Distinct())
                Note(Error, name, complaint);
            _isUsable = (trouble != "break" || match.Resume()) && Findings.Count == before && plan.Stays.Length == 0;
        }
        catch (Exception e) when (e.GetBaseException() is InvalidOperationException or TimeoutException)
        {
            Note(Error, name, string.Join('\n', e.GetBaseException().Message.Split('\n').Take(7)));
            _isUsable = false;
        }
    }

    /// <summary>A hero's copy on another client takes a while to follow it across the stage.</summary>
    private void Settle()
    {
        for (int turn = 0; turn < SettlingTurns; turn++)
        {
            match.Step(SettlingFrames);
            if (!Differences(match.Tell("state"), SettledTolerance).Any()) return;
        }
    }

    /// <param name="text">what players read of the move</param>
    private void Judge(string name, DrillPlan plan, string[][] traces, string text)
    {
        string[] all = [.. traces.SelectMany(static lines => lines).Distinct()];
        string shown = string.Join(' ', all.Where(static trace => !IsRule(trace)).Select(static trace => trace.Split(' ', 2)[1]));
        tell($"{name}: {string.Join(", ", all.Where(IsRule))} | {shown}");
        foreach (string word in plan.Expected.Where(word => !all.Any(trace => trace.Contains(word.Replace('~', ' ')))))
            Note(WithoutEffect, name, $"no trace of \"{word}\"");
        if (plan.Expected.Length == 0 && !all.Any(IsRule)) Note(WithoutEffect, name, "nothing happened to anybody");
        foreach (Claim claim in Claim.In(text).Where(claim => !plan.Beyond.Any(claim.Promise.Contains)))
        {
            Claims++;
            if (!all.Any(claim.IsBorneOutBy)) Note(Untrue, name, $"no trace of \"{claim.Promise}\" in: {text}");
        }

        IEnumerable<string> shared = all.Where(static trace => IsRule(trace) && !s_private.Any(trace.Contains));
        foreach (string trace in shared.Where(trace => !traces.All(seen => seen.Contains(trace))))
            Note(OutOfSync, name, $"only client {Array.FindIndex(traces, seen => seen.Contains(trace)) + 1} saw: {trace}");
    }

    private void WaitForCalm(string name, int leastSeconds)
    {
        match.Step(leastSeconds * FramesPerSecond);
        string[] left = [];
        for (int second = 0; second < LongestWaitSeconds; second++)
        {
            left = [.. match.Tell("left").SelectMany(static lines => lines).Distinct()];
            match.Step(FramesPerSecond);
            if (left.Length == 0) return;
        }
        Note(LeftBehind, name, string.Join(", ", left));
    }

    private void Note(string kind, string name, string text)
    {
        Findings.Add((kind, $"{name}: {text}"));
        tell($"  {kind.ToUpperInvariant()} {name}: {text}");
    }
}
