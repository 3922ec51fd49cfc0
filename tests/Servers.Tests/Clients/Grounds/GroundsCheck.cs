using System.Globalization;
using System.Numerics;
using Game.Tests;

namespace Servers.Tests.Clients;

/// <summary>
/// Has heroes make their moves, and play cards, before, upon and across an arena's special grounds. Each is to do there what it does on
/// the arena's plain ground.
/// </summary>
/// <param name="match">on the arena, and on that stage</param>
/// <param name="tell">gets a line for each finding</param>
public sealed class GroundsCheck(BattleStage stage, SoloDrill match, string arena, Action<string> tell)
{
    public const string Error = "errors", Missed = "missed", Fell = "fell", Stuck = "stuck";

    private const int SettlingFrames = 20, FramesPerSecond = 30, LongestCalm = 20;

    /// <summary>Of the harm on plain ground; those who are carried off, or away, get less of what lasts.</summary>
    private const float LeastHarm = 0.25f;

    /// <summary>The same on a slow machine, where nobody is carried off.</summary>
    private const float LeastSlowHarm = 0.75f;

    private readonly RayHit[] _hits = new RayHit[16];
    private List<SpecialGround> _grounds = [];
    private (string Hero, int[] Cards) _cast = ("", []);
    private bool _isUsable;

    public List<(string Kind, string Text)> Findings { get; } = [];
    public int Tries { get; private set; }

    /// <summary>The kinds that are tried; all when it is empty.</summary>
    public string[] Kinds { get; init; } = [];

    /// <summary>Seconds that a frame lasts on slow machines. There each move is tried as well, on plain ground.</summary>
    public float[] SlowFrames { get; init; } = [];

    /// <summary>The slow machine's processor cannot afford to live through its frames in usual ones.</summary>
    public bool HasWholeFrames { get; init; }

    public void Hero(string hero, params string[] moves)
    {
        Use(hero, RosterCheck.DeckWith(100001));
        foreach (string move in moves) TryAll($"{hero} {move}", RosterCheck.PlanOf(hero, move, ""));
    }

    /// <summary>Tries up to four cards in one deck.</summary>
    public void Cards(string hero, params (int Id, string File)[] cards)
    {
        int[] ids = [.. cards.Select(static card => card.Id)];
        Use(hero, [.. ids.Union(RosterCheck.DeckWith(ids[0])).Take(KyGameDefine.CARD_DECK_SLOT_NUM)]);
        foreach ((int slot, (int Id, string File) card) in cards.Index())
            TryAll($"{hero} {card.File}", DrillPlan.Of(card.File, "card", $"slot={slot}"));
    }

    /// <summary>Every try with what it has done, not the findings alone.</summary>
    public bool TellsAll { get; init; }

    private void Use(string hero, int[] cards)
    {
        _cast = (hero, cards);
        _isUsable = false;
    }

    private void TryAll(string name, DrillPlan plan)
    {
        Begin();
        if (_grounds is not [{ Kind: SpecialGround.Plain } plain, ..])
        {
            Note(Error, name, "there is no plain ground");
            return;
        }
        if (Try(name, plan, 0, plain.Middle, plain.Middle + plain.Across * plan.Distance) is not { } usual) return;
        // The second use takes up effects that the first one has left.
        string again = $"{name}, once more";
        if (Try(again, plan, 0, plain.Middle, plain.Middle + plain.Across * plan.Distance) is { } second)
            Compare(again, plan, plain, usual, second);
        TrySlowly(name, plan, plain, usual);
        for (int number = 1; number < _grounds.Count; number++)
        {
            if (Kinds.Length > 0 && !Kinds.Contains(_grounds[number].Kind)) continue;
            foreach ((string how, Vector3 hero, Vector3 foe) in _grounds[number].Places(plan.Distance).ToArray())
            {
                string where = $"{name}, {_grounds[number].Kind} {how} {hero:0} to {foe:0}{Between(hero, foe, plan.Aside)}";
                if (Try(where, plan, number, hero, foe) is { } seen) Compare(where, plan, _grounds[number], usual, seen);
            }
        }
    }

    private void TrySlowly(string name, DrillPlan plan, SpecialGround plain, Outcome usual)
    {
        foreach (float seconds in SlowFrames)
        {
            string slow = $"{name}, frames of {seconds} s";
            (stage.Stage.FrameSeconds, stage.Stage.LivesInParts) = (seconds, !HasWholeFrames);
            Outcome? seen = Try(slow, plan, 0, plain.Middle, plain.Middle + plain.Across * plan.Distance);
            (stage.Stage.FrameSeconds, stage.Stage.LivesInParts) = (Stage.Frame, false);
            if (seen is not null) Compare(slow, plan, plain, usual, seen, LeastSlowHarm);
        }
    }

    /// <summary>The parts of the stage that stand there, or that a careless ray takes for walls.</summary>
    private string Between(Vector3 hero, Vector3 foe, float aside)
    {
        Vector3 chest = Vector3.UnitY, ahead = (foe - hero).Normalized(), way = foe + new Vector3(ahead.Z, 0, -ahead.X) * aside - hero;
        int count = Physics.RayCastAll(hero + chest, way.Normalized(), _hits, way.Length(), LayerFlag.BG | LayerFlag.StageCollider);
        return count == 0 ? "" : $" past {string.Join('+', _hits.Take(count).Select(static hit => hit.SceneObject.Name).Distinct())}";
    }

    private void Begin()
    {
        if (_isUsable) return;
        match.Begin(_cast.Hero, _cast.Cards);
        _grounds = SpecialGround.Find(stage.Lands);
        _isUsable = true;
    }

    /// <param name="ground">its number: a new battle, which may be needed, has its own ones</param>
    private Outcome? Try(string name, DrillPlan plan, int ground, Vector3 hero, Vector3 foe)
    {
        Tries++;
        try
        {
            Begin();
            Vector3 way = foe - hero;
            float yaw = MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees;
            _grounds[ground].Prepare?.Invoke();
            match.Tell("arrange " + plan.Text + FormattableString.Invariant($" spot={hero.X}/{hero.Y}/{hero.Z}/{yaw} distance={(way with { Y = 0 }).Length()}"));
            match.Step(SettlingFrames);
            string[] before = match.Tell("state")[0];
            match.Tell("play");
            match.Step(RosterCheck.Frames(plan.Seconds));
            var outcome = new Outcome(match.Tell("traces")[0], LifeOf("foe", before) - LifeOf("foe", match.Tell("state")[0]));
            outcome.Held = WaitForCalm();
            _isUsable &= plan.Stays.Length == 0;
            if (TellsAll) tell($"{name}: harm {outcome.Harm:0.00}, {string.Join(", ", outcome.Facts)}");
            foreach (string complaint in Complaints(_grounds[ground])) Note(Error, name, complaint);
            return outcome;
        }
        catch (Exception e) when (e.GetBaseException() is InvalidOperationException or TimeoutException)
        {
            Note(Error, name, string.Join('\n', e.GetBaseException().Message.Split('\n').Take(7)));
            _isUsable = false;
            return null;
        }
    }

    /// <summary>Who sinks with the ice can make no move.</summary>
    private IEnumerable<string> Complaints(SpecialGround ground) => match.Tell("complaints")[0].Distinct()
        .Where(text => ground.Kind != "hole" || !text.EndsWith("was refused.", StringComparison.Ordinal));

    private void Compare(string name, DrillPlan plan, SpecialGround ground, Outcome usual, Outcome seen, float leastHarm = LeastHarm)
    {
        string[] held = [.. seen.Held.Except(usual.Held)];
        // The drill's jet spouts for ever, and who comes to hang in it stays there.
        if (held.Length > 0 && ground.Kind != "jet") Note(Stuck, name, string.Join(", ", held));
        string[] falls = [.. seen.Facts.Except(usual.Facts).Where(static fact => fact.EndsWith("falls", StringComparison.Ordinal))];
        if (falls.Length > 0 && ground.Kind != "hole" && !plan.May("fall")) Note(Fell, name, string.Join(", ", falls));
        if (plan.May("miss")) return;

        // A kiln leads away who passes its mouth, and its walls are in the way of what is thrown.
        if (ground.Kind is "current" or "giant" or "hole" or "jet" or "kiln" or "wall") return;

        // Who goes to its enemy, or draws it near, is held back by the fence between them, and led aside by one beside it.
        bool meetsFence = name.Contains("Fence", StringComparison.Ordinal) || seen.Facts.Contains("shows fx_outside_barrier");
        if (meetsFence && usual.Facts.Any(static fact => fact is "hero is moved" or "foe is moved")) return;

        string[] lost = [.. usual.Facts.Except(seen.Facts).Where(fact => IsAimed(fact) && !(IsKnock(fact) && seen.Facts.Any(IsKnock)))];
        // By a land that it was carried onto and took, or because it is back from a defeat.
        bool isHealed = seen.Facts.Contains("foe is healed") || seen.Facts.Contains("foe falls");
        if (lost.Length > 0) Note(Missed, name, string.Join(", ", lost));
        else if (seen.Harm < usual.Harm * leastHarm && !isHealed)
            Note(Missed, name, $"harm {seen.Harm:0.00} in place of {usual.Harm:0.00}");
    }

    /// <summary>What the move does to others; who is moved, and what shows, depends on the ground.</summary>
    private static bool IsAimed(string fact) => fact.StartsWith("foe ", StringComparison.Ordinal) && !fact.EndsWith("is moved", StringComparison.Ordinal)
        && !fact.Contains("is hero", StringComparison.Ordinal) && !fact.Contains("gauge", StringComparison.Ordinal);

    /// <summary>Up or down is a matter of a hand's breadth.</summary>
    private static bool IsKnock(string fact) => fact.StartsWith("foe is knocked", StringComparison.Ordinal);

    /// <returns>who does not come to rest</returns>
    private string[] WaitForCalm()
    {
        string[] left = [];
        for (int second = 0; second < LongestCalm; second++)
        {
            match.Step(FramesPerSecond);
            left = match.Tell("left")[0];
            if (left.Length == 0) return [];
        }
        _isUsable = false;
        return [.. left.Where(static thing => thing.EndsWith("is not at rest", StringComparison.Ordinal))];
    }

    private static float LifeOf(string role, string[] state) => float.Parse(
        state.First(line => line.StartsWith(role + ";", StringComparison.Ordinal)).Split(';')[1], CultureInfo.InvariantCulture);

    private void Note(string kind, string name, string text)
    {
        Findings.Add((kind, $"{arena} {name}: {text}"));
        tell($"  {kind.ToUpperInvariant()} {arena} {name}: {text}");
    }

    /// <param name="Harm">the share of its life that the enemy has lost</param>
    private sealed record Outcome(string[] Facts, float Harm)
    {
        public string[] Held { get; set; } = [];
    }
}
