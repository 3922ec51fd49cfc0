using common;
using Servers.Storage;
using Vandrix;
using static Vandrix.MASTER_COMPE_ID;

namespace Servers.Game.Competitions;

/// <summary>
/// Who wins which prize. Only those who have played enough battles win anything. Where two are equal, the one goes first who has more
/// points, then the one who needed fewer battles, then who had joined earlier.
/// </summary>
internal sealed class CompetitionAwards(Call call, CompetitionEntry entry)
{
    private static readonly CompetitionMember s_newcomer = new(Competition: 0, Account: 0, CompetitionTeam.TEAM_NONE, Since: 0);

    /// <summary>How far a player is with the prizes for which everybody plays alone.</summary>
    /// <param name="member">none: one who may still join</param>
    public IEnumerable<CompeMission> MissionsOf(CompetitionMember? member)
    {
        if (member is { Team: CompetitionTeam.TEAM_NONE }) yield break;
        member ??= s_newcomer;
        foreach (CompetitionReward prize in entry.Terms.rewardList)
        {
            if (RowOf(prize) is not { } row || CountOf(row, member) is not { } current) continue;
            yield return new CompeMission
            {
                compeRewardId = prize.id,
                rewardIndex = prize.rewardIndex,
                current = Math.Min(current, row.param01),
                total = row.param01,
            };
        }
    }

    public List<WonPrize> Winners(CompetitionTeam winner)
    {
        int needed = new CompetitionTerms(call).BattlesForPrizes(entry);
        List<CompetitionMember> players = call.Store.CompetitionMembers.All(entry.Id).FindAll(
            member =>
                member.Team != CompetitionTeam.TEAM_NONE && member.Battles >= needed && !call.Operations.IsRestricted(member.Account));
        List<WonPrize> won = [];
        foreach (CompetitionReward prize in entry.Terms.rewardList)
        {
            if (RowOf(prize) is not { } row) continue;
            won.AddRange(WinnersOf(row, players, winner).Select(member => new WonPrize(member.Account, prize.id, prize.rewardIndex)));
        }
        return won;
    }

    private static int? CountOf(KyMasterDataCompeRewardRecord row, CompetitionMember member) => (MASTER_COMPE_ID)row.condition switch
    {
        CONDITION_KILL_COUNT => member.Kills,
        CONDITION_PORTAL_COUNT => member.Captures,
        CONDITION_WIN_COUNT => member.Wins,
        _ => null,
    };

    /// <summary>The best first.</summary>
    /// <param name="worth">0 for those who are out of it</param>
    private static IEnumerable<CompetitionMember> Rank(IEnumerable<CompetitionMember> players, Func<CompetitionMember, double> worth) =>
        players.Where(player => worth(player) > 0)
            .OrderByDescending(worth)
            .ThenByDescending(static player => player.Points)
            .ThenBy(static player => player.Battles)
            .ThenBy(static player => player.Since)
            .ThenBy(static player => player.Account);

    private KyMasterDataCompeRewardRecord? RowOf(CompetitionReward prize) => call.Tables.CompetitionPrizes.GetRecordById(prize.id);

    private IEnumerable<CompetitionMember> WinnersOf(
        KyMasterDataCompeRewardRecord row, List<CompetitionMember> players, CompetitionTeam winner) => (MASTER_COMPE_ID)row.condition switch
        {
            CONDITION_JOIN => players,
            CONDITION_WIN => players.Where(player => player.Team == winner),
            CONDITION_TOP => Placed(row, Rank(players, static player => player.Points)),
            CONDITION_KILL_RANK => Placed(row, Rank(players, static player => player.Kills)),
            CONDITION_SURVIVE_RANK => Placed(row, Rank(players, static player => (double)player.Battles / (1 + player.Deaths))),
            CONDITION_RUN_RANK => Placed(row, Rank(players, static player => player.Metres)),
            CONDITION_RECOVER_RANK => Placed(row, Rank(players, static player => player.Healed)),
            CONDITION_PORTAL_RANK => Placed(row, Rank(players, static player => player.Captures)),
            CONDITION_ROLE_TOP => BestOfRole(row, players),
            _ => players.Where(player => CountOf(row, player) >= row.param01),
        };

    private IEnumerable<CompetitionMember> BestOfRole(KyMasterDataCompeRewardRecord row, List<CompetitionMember> players)
    {
        Dictionary<int, int> points = call.Store.CompetitionMembers.RolePoints(entry.Id, row.param01);
        return Rank(players, player => points.GetValueOrDefault(player.Account)).Take(1);
    }

    /// <summary>From the first to the last place that the row names.</summary>
    private static IEnumerable<CompetitionMember> Placed(KyMasterDataCompeRewardRecord row, IEnumerable<CompetitionMember> ranked) =>
        ranked.Skip(row.param01 - 1).Take(row.param02 - row.param01 + 1);
}
