using common;
using message;
using Servers.Storage;

namespace Servers.Game.Requests;

/// <summary>The battles that are offered to be watched again.</summary>
internal static class ReplayListRequests
{
    private const int MostListed = 50, FeaturedSeconds = 7 * 24 * 3600;

    /// <summary>Featured are the rank matches and the custom battles of the last week in which the players have scored most.</summary>
    public static ResGetReplay Get(Call call, ReqGetReplay request)
    {
        Refuse.Unless(request is { featuredCount: >= 0 and <= MostListed, latestCount: >= 0 and <= MostListed });
        BattleRecords battles = call.Store.Battles;
        int since = call.Now - FeaturedSeconds;
        var answer = new ResGetReplay();
        answer.featuredRankReplays.AddRange(InfosOf(battles.Best(BattleType.BATTLE_TYPE_RANKING, since, request.featuredCount)));
        answer.featuredCustomReplays.AddRange(InfosOf(battles.Best(BattleType.BATTLE_TYPE_CUSTOM, since, request.featuredCount)));
        answer.latestReplays.AddRange(InfosOf(battles.Latest(request.latestCount)));
        return answer;
    }

    private static List<structure.BattleReplayInfo> InfosOf(List<BattleRecord> battles)
    {
        // Who was gone at the end is a person all the same, with a card to open.
        foreach (structure.BattleReplayPlayer player in battles.SelectMany(static battle => battle.Info.players))
            player.isCpu = player.userId < Accounts.FirstId;
        return battles.ConvertAll(static battle => battle.Info);
    }
}
