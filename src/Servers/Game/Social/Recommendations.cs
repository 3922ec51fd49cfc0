using Servers.Game.Seasons;
using Servers.Storage;

namespace Servers.Game.Social;

/// <summary>Why a player is recommended. Each reason has a text of the client's.</summary>
internal enum RecommendReason { Strong = 1, Active = 2, New = 3, PlaysWithYou = 4, FollowsYou = 5 }

/// <summary>Players whom somebody could want to follow.</summary>
internal static class Recommendations
{
    private const int OfEachReason = 20;

    /// <summary>In turns of one for each reason, the closest reasons first. Nobody comes twice.</summary>
    public static IEnumerable<(int Account, RecommendReason Reason)> For(Call call)
    {
        Store store = call.Store;
        int own = call.Player.Id;
        List<int>[] found =
        [
            store.Follows.FollowersOf(own, 0, OfEachReason).ConvertAll(static tie => tie.Other),
            store.Encounters.CompanionsOf(own, OfEachReason),
            StrongestOf(call),
            store.Encounters.LatestPlayers(OfEachReason),
            store.Encounters.Newcomers(OfEachReason),
        ];
        RecommendReason[] reasons =
        [
            RecommendReason.FollowsYou, RecommendReason.PlaysWithYou, RecommendReason.Strong, RecommendReason.Active, RecommendReason.New,
        ];
        var named = new HashSet<int> { own };
        for (int turn = 0; turn < OfEachReason; turn++)
            for (int kind = 0; kind < found.Length; kind++)
                if (turn < found[kind].Count && named.Add(found[kind][turn]) && IsStranger(store, own, found[kind][turn]))
                    yield return (found[kind][turn], reasons[kind]);
    }

    private static bool IsStranger(Store store, int own, int other) => !store.Follows.Has(own, other) && !store.Blocks.AreApart(own, other);

    private static List<int> StrongestOf(Call call) => SeasonCalendar.At(call.Tables, call.Now)?.season.id is { } season
        ? PlayerRankings.OfSeason(call.Store, season).Page(0, OfEachReason).ConvertAll(static line => line.Member)
        : [];
}
