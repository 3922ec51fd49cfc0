using common;
using message;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>
/// What becomes of a competition by itself. A job's subject is the competition. Whatever it was paid for is handed out or goes back in
/// the same transaction that notes the outcome.
/// </summary>
internal static class CompetitionLife
{
    public const string Begin = "begin competition", Settle = "settle competition", Forget = "forget competition";

    private const string Reason = "competition";

    /// <summary>The first step of the settlement has no account behind it.</summary>
    private const int IsCounted = 1;

    /// <summary>For which a competition that is over can still be looked at.</summary>
    private static readonly int s_afterlife = (int)TimeSpan.FromDays(7).TotalSeconds;

    public static void Plan(Call call, CompetitionEntry entry)
    {
        call.Store.Jobs.Plan(new Job(Begin, entry.Id, entry.Start));
        call.Store.Jobs.Plan(new Job(Settle, entry.Id, entry.Results));
    }

    /// <summary>Calls it off if a maintenance has come over its battles, and the winners are not known yet.</summary>
    public static CompetitionEntry Check(Call call, CompetitionEntry entry)
    {
        bool isOn = entry is { Outcome: CompetitionOutcome.Open, Winner: CompetitionTeam.TEAM_NONE } && call.Now >= entry.Start;
        return isOn && call.Operations.Maintenance ? CallOff(call, entry, CompetitionOutcome.Maintenance) : entry;
    }

    /// <summary>What was paid for its prizes goes back, and nobody is matched any more.</summary>
    public static CompetitionEntry CallOff(Call call, CompetitionEntry entry, CompetitionOutcome outcome)
    {
        if (entry.Held > 0) call.TreasuryOf(call.Accounts.Find(entry.Creator)!, Reason).GivePaidMoney(entry.Held);
        CompetitionEntry over = entry with { Outcome = outcome, Held = 0 };
        call.Store.Competitions.Change(over);
        PlanToForget(call, over);
        call.WhenStored.Add(() => call.Server.Rooms.Competitions.Close(entry.Id));
        return over;
    }

    /// <summary>Without enough players a competition ends before it has begun; the operators' ones need a single one.</summary>
    public static int? BeginNext(Call call, Job job)
    {
        if (Open(call, job) is not { } entry) return null;
        List<CompetitionMember> members = call.Store.CompetitionMembers.All(entry.Id);
        int blue = members.Count(static member => member.Team == CompetitionTeam.TEAM_BLUE);
        int red = members.Count(static member => member.Team == CompetitionTeam.TEAM_RED);
        bool takesPlace = entry.Terms.isOfficial ? blue + red > 0 : Math.Min(blue, red) >= new CompetitionTerms(call).FewestMembers;
        if (!takesPlace)
        {
            CallOff(call, entry, CompetitionOutcome.Void);
            return null;
        }
        CompetitionEntry begun = CompetitionGuilds.Meet(call, entry, members);
        call.Store.Competitions.Change(begun);
        var push = new PshCompeBattleStart
        {
            competitionRoomId = begun.Id,
            blueGuildInfo = CompetitionRecords.Guild(call, begun.BlueGuild),
            redGuildInfo = CompetitionRecords.Guild(call, begun.RedGuild),
        };
        call.WhenStored.Add(() => call.Server.Halls.Tell(begun.Id, push));
        return null;
    }

    /// <summary>The first step finds the winners, the next ones send them their prizes, and the last one publishes the result.</summary>
    public static int? SettleNext(Call call, Job job)
    {
        if (Open(call, job) is not { } entry) return null;
        if (job.Progress == 0) return FindWinners(call, entry);
        List<WonPrize> next = call.Store.CompetitionPrizes.After(entry.Id, job.Progress, TimedJobs.Batch);
        foreach (WonPrize won in next)
        {
            int reward = call.Tables.CompetitionPrizes.GetRecordById(won.Prize)?.GetRewardIdByIndex(won.Choice) ?? 0;
            if (reward > 0) call.PresentsOf(call.Accounts.Find(won.Account)!).Send(reward);
        }
        if (next.Count > 0) return next[^1].Account;
        call.Store.Competitions.Change(entry with { Outcome = CompetitionOutcome.Finished });
        PlanToForget(call, entry);
        return null;
    }

    public static int? ForgetNext(Call call, Job job)
    {
        call.Store.Competitions.Remove(job.Subject);
        return null;
    }

    /// <summary>None when it has ended otherwise meanwhile, or ends here because of a maintenance.</summary>
    private static CompetitionEntry? Open(Call call, Job job) =>
        call.Store.Competitions.Find(job.Subject) is { } entry && Check(call, entry) is { Outcome: CompetitionOutcome.Open } open
            ? open
            : null;

    private static int? FindWinners(Call call, CompetitionEntry entry)
    {
        (int blueLands, int redLands, int blueWins, int redWins) = call.Store.CompetitionNews.Totals(entry.Id);
        if (blueLands + redLands == 0)
        {
            CallOff(call, entry, CompetitionOutcome.Void);
            return null;
        }
        CompetitionResults.CountSilentPlayers(call, entry);
        List<CompetitionMember> members = call.Store.CompetitionMembers.All(entry.Id);
        (int, int, int) blue = (blueLands, blueWins, PointsOf(CompetitionTeam.TEAM_BLUE));
        (int, int, int) red = (redLands, redWins, PointsOf(CompetitionTeam.TEAM_RED));
        int lead = blue.CompareTo(red);
        bool isBlue = lead == 0 ? call.Server.Settings.Chance.Next(2) == 0 : lead > 0;
        CompetitionTeam winner = isBlue ? CompetitionTeam.TEAM_BLUE : CompetitionTeam.TEAM_RED;
        foreach (WonPrize won in new CompetitionAwards(call, entry).Winners(winner)) call.Store.CompetitionPrizes.Add(entry.Id, won);
        call.Store.Competitions.Change(entry with { Held = 0, BlueLands = blueLands, RedLands = redLands, Winner = winner });
        return IsCounted;

        int PointsOf(CompetitionTeam team) =>
            members.Where(member => member.Team == team).Sum(static member => member.Points);
    }

    private static void PlanToForget(Call call, CompetitionEntry entry) =>
        call.Store.Jobs.Plan(new Job(Forget, entry.Id, call.Now + s_afterlife));
}
