using message;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Competitions;

/// <summary>
/// The campaigns of BmCompetition.csv: a day's first victory in the ranked arena brings gems, as long as there are any. They are for
/// those who may take part in competitions.
/// </summary>
internal static class Campaigns
{
    private const string Reason = "campaign", LastDay = "last day of campaign gems";
    private const int GemsForVictory = 10;

    public static void RewardVictory(Call call, Account player)
    {
        if ((int)player.User.mostBattleRank < new CompetitionTerms(call).LowestRank) return;
        int today = ServerDay.Of(call.Now);
        if (player.Counters[LastDay] == today) return;
        player.Counters[LastDay] = today;
        long now = ServerDay.WallClock(call.Now).Ticks;
        foreach (KyMasterDataBmCompetitionRecord campaign in call.Tables.GemCampaigns.recordList)
        {
            if (campaign.start_date > now || (campaign.end_date > 0 && campaign.end_date < now)) continue;
            long given = call.Store.CampaignGems.Given(campaign.id);
            int gems = (int)Math.Min(GemsForVictory, campaign.bm - given);
            if (gems <= 0) continue;
            call.TreasuryOf(player, Reason).GiveFreeMoney(gems);
            call.Store.CampaignGems.Add(player.Id, new CampaignGift(campaign.id, gems, given));
        }
    }

    /// <summary>What the player has won and not been told of.</summary>
    public static ResGetBmCompetition Get(Call call, ReqGetBmCompetition request) =>
        new ResGetBmCompetition { moneyFree = call.Player.User.moneyFree }.With(
            static answer => answer.bmCompetitionReward,
            call.Store.CampaignGems.Tell(call.Player.Id).Select(static gift =>
                new BmCompetitionReward { id = gift.Campaign, bitMoney = gift.Gems, bitMoneyTotal = gift.Before }));
}
