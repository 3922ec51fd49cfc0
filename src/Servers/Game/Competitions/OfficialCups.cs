using common;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Competitions;

/// <summary>
/// The servers' own competitions: one begins every two hours, so that somebody who is alone finds one as well. Each is announced when
/// the first player looks at the list.
/// </summary>
internal static class OfficialCups
{
    private const string Name = "Lantern Cup 燈籠盃", HostName = "Harbour Office 港務所";
    private const int Minutes = 30;

    private static readonly int s_every = (int)TimeSpan.FromHours(2).TotalSeconds;

    /// <summary>Rows of the prizes, with the rewards that they have here.</summary>
    private static readonly (int Prize, int Choice)[] s_prizes = [(101, 1), (102, 1), (201, 0), (301, 0), (302, 0), (303, 0)];

    public static void Announce(Call call)
    {
        int start = (call.Now / s_every + 1) * s_every;
        if (call.Store.Competitions.HasOfficialAt(start)) return;
        var terms = new CompetitionTerms(call);
        var room = new CompetitionRoom
        {
            name = Name,
            searchId = $"CUP{start / s_every}",
            distType = TeamDistributeType.DIST_RANDOM,
            createUserId = HostOf(call),
            sponsorUserName = HostName,
            sponsorOsType = KyGameStatus.GetOsType(),
            isOfficial = true,
            capacity = terms.Capacities.Max(),
            competitionStartTime = start,
            competitionTermMinutes = Minutes,
            joinRank = terms.LowestRank,
            rankLimitLower = terms.LowestRank,
            rankLimitUpper = terms.HighestRank,
            audienceUserLimit = terms.Watchers,
            regulationList = new BattleRegulationList(),
        }
        .With(static room => room.rewardList,
            s_prizes.Select(static won => new CompetitionReward { id = won.Prize, rewardIndex = won.Choice }));
        var entry = new CompetitionEntry(0, room);
        CompetitionLife.Plan(call, call.Store.Competitions.Add(entry with { Results = entry.End + terms.CountingSeconds }));
    }

    /// <summary>An account that nobody can log in to.</summary>
    private static int HostOf(Call call)
    {
        const string Serial = "harbour office ";
        return call.Store.Competitions.FindHost(Serial)
            ?? call.Accounts.Add(Serial + Secret.NewCode(20), new User { name = HostName, iconNo = 1 }).Id;
    }
}
