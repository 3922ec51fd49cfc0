using message;
using packet;
using Servers.Game.Rewards;
using Servers.Game.Seasons;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>A player's past: seasons, battles, and the shop for what the seasons have earned.</summary>
internal static class SeasonRequests
{
    private const int MostAtOnce = 999;

    /// <summary>The settled seasons in which the player has played, the latest first.</summary>
    public static ResGetSeasonHistory GetHistory(Call call, ReqGetSeasonHistory request)
    {
        RankingRequests.CheckPage(request.offset, request.limit);
        long now = ServerDay.WallClock(call.Now).Ticks;
        IEnumerable<ResGetSeasonHistory.SeasonHistory> history = call.Store.SeasonResults.Of(request.user_id)
            .Where(result => SeasonCalendar.Find(call, result.Season)?.end01 <= now)
            .Skip(request.offset)
            .Take(request.limit)
            .Select(result => new ResGetSeasonHistory.SeasonHistory
            {
                seasonId = result.Season,
                rank = PlayerRankings.OfSeason(call.Store, result.Season).Find(result.Account)?.Place ?? 0,
                point = result.Points,
                battle_count = result.Battles,
                win_count = result.Wins,
            });
        return new ResGetSeasonHistory().With(static answer => answer.list, history);
    }

    /// <summary>For a player who has come during the season, none has begun.</summary>
    public static ResGetRankResetInfo GetReset(Call call, ReqGetRankResetInfo request)
    {
        (int Points, bool HaveChanged)? before = new RankPoints(call, call.Player).BeforeReset();
        Refuse.Unless(before is not null, Result.ERROR_OUT_OF_TERM);
        return new ResGetRankResetInfo { battlePointBeforeReset = before.Value.Points, isChangedBattlePoint = before.Value.HaveChanged };
    }

    /// <summary>Puts what past seasons have earned into the present box, and into the answer that tells of it.</summary>
    public static void HandOutRewards(Call call, ResGetHighlight answer)
    {
        answer.rankingRewardList.AddRange(call.Store.OwedRewards.Take(call.Player.Id, RewardCause.Ranking));
        answer.guildRankingRewardList.AddRange(call.Store.OwedRewards.Take(call.Player.Id, RewardCause.GuildRanking));
        foreach (int id in answer.rankingRewardList.Concat(answer.guildRankingRewardList)) call.PresentsOf(call.Player).Send(id);
    }

    public static ResGetBattleScoreTotal GetTotals(Call call, ReqGetBattleScoreTotal request) => new ResGetBattleScoreTotal()
        .With(static answer => answer.battleScoreTotals, call.Player.BattleTotals.All())
        .With(static answer => answer.battleScoreRecent, BattleTotals.Latest(call.Player));

    /// <summary>An icon or a costume that the player has got elsewhere counts as exchanged.</summary>
    public static ResGetSeasonShopProductList GetProducts(Call call, ReqGetSeasonShopProductList request) =>
        new ResGetSeasonShopProductList { seasonTicketNum = call.TreasuryOf(call.Player, "season shop").SeasonTicketCount }.With(
            static answer => answer.seasonShopProduct,
            OnOffer(call).Select(row => new SeasonShopProduct { productId = row.product_id, itemCount = TimesExchanged(call, row) }));

    public static ResExchangeSeasonShopProduct Exchange(Call call, ReqExchangeSeasonShopProduct request)
    {
        KyMasterDataSeasonShopRecord row =
            Refuse.UnlessThere(OnOffer(call).Find(offer => offer.product_id == request.productId), Result.ERROR_OUT_OF_TERM);
        Refuse.Unless(request.exchangeNum >= 1 && request.exchangeNum <= (row.IsRepeatable ? MostAtOnce : 1));
        int times = TimesExchanged(call, row);
        Refuse.Unless(row.IsRepeatable || times == 0, Result.ERROR_SEASON_SHOP_ALREADY_IN_POSSESSION);

        call.TreasuryOf(call.Player, "season shop").TakeSeasonTickets(row.exchange_rate * request.exchangeNum);
        Grants grants = call.GrantsFor(call.Player, "season shop");
        for (int given = 0; given < request.exchangeNum; given++) Refuse.Unless(grants.TryGive(row.reward_id), Result.ERROR_OUT_OF_TERM);
        call.Player.SeasonProducts.Put(new SeasonShopProduct { productId = row.product_id, itemCount = times + request.exchangeNum });
        return new ResExchangeSeasonShopProduct { rewardOverwrite = grants.Overwrite(), user = call.Player.OwnUser() };
    }

    /// <summary>A row without an end is offered for ever.</summary>
    private static List<KyMasterDataSeasonShopRecord> OnOffer(Call call) =>
        call.Tables.Parameter(vdx_Param_All_ID.SEASONSHOP_ENABLE).param1 == 0
            ? []
            : call.Tables.SeasonProducts.recordList.FindAll(
                row => ServerDay.IsBetween(row.start_date, row.end_date == 0 ? long.MaxValue : row.end_date, call.Now));

    private static int TimesExchanged(Call call, KyMasterDataSeasonShopRecord row)
    {
        Account player = call.Player;
        bool isOwned = call.Tables.Rewards.GetRecordById(row.reward_id) switch
        {
            { Type: MASTER_REWARD_ID.TYPE_ICON } icon => player.Icons.All().Contains(icon.value),
            { Type: MASTER_REWARD_ID.TYPE_HERO } costume =>
                player.Heroes.Find(costume.hero_id)?.costumeList.Contains(costume.hero_variation_id) ?? false,
            _ => false,
        };
        return player.SeasonProducts.Find(row.product_id)?.itemCount ?? (isOwned ? 1 : 0);
    }
}
