using common;
using Servers.Game;
using Servers.Game.Seasons;
using Servers.Storage;
using BattleRank = structure.BattleRank;

namespace Servers.Tests;

/// <summary>Puts players and guilds into the rankings without their battles.</summary>
internal static class SeasonScenes
{
    /// <summary>The season of January 2027, in which the tests' clock begins.</summary>
    public const int FirstSeason = 14;

    /// <summary>A rank match between equals.</summary>
    public static RankChange Play(this Call call, int account, BattleResult result) =>
        new RankPoints(call, call.Accounts.Find(account)!).Count(result, isBestOfTeam: false, [], []);

    public static void SetPoints(this Call call, int account, int points)
    {
        structure.User user = call.Accounts.Find(account)!.User;
        user.battlePoint = points;
        user.battleRank = user.mostBattleRank = (BattleRank)call.Tables.Ranks.BandOf(points)!.id;
    }

    /// <summary>From S1 on, where a draw changes nothing, the player then stands in the ranking with just these points.</summary>
    public static int Rank(this Call call, int account, int points)
    {
        new RankPoints(call, call.Accounts.Find(account)!).EnterSeason();
        call.SetPoints(account, points);
        call.Play(account, BattleResult.BATTLE_RESULT_DRAW);
        return account;
    }

    /// <returns>the new player's id</returns>
    public static int AddRanked(this Call call, int points)
    {
        Account account = call.Accounts.Add($"{Guid.NewGuid():N}", new structure.User { name = $"P{points}", iconNo = 1 });
        return call.Rank(account.Id, points);
    }
}
