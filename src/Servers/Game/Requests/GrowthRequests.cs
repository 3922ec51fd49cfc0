/*
 * Strengthens cards, trades surplus copies for tickets and draws medals for heroes. Each of these
 * requests checks its conditions before it takes payment or changes the card or hero, and payment
 * goes through the Treasury. The limits for cards come from parameter rows, which the small
 * helpers at the end read by rarity and limit break. Reinforce and Recycle share these helpers, so
 * a change there affects both.
 */
using message;
using Servers.Content;
using Servers.Game.Social;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>Cards grow by energy and by copies, heroes by medals.</summary>
internal static class GrowthRequests
{
    /// <summary>
    /// Slots run from 0 to 2. FreeMedals is the medal type that DrawMedal takes for any hero,
    /// beside the type equal to the hero's own id.
    /// </summary>
    private const int MedalSlots = 3, FreeMedals = 0;

    /// <summary>In a hundred, for each level of a medal. All kinds and colours are equally likely.</summary>
    private static readonly int[] s_medalChances = [40, 28, 18, 10, 4];

    /// <summary>Either more experience, up to the card's limit, or one limit break. It begins from the card as it is stored.</summary>
    public static ResReinforceCard Reinforce(Call call, ReqReinforceCard request)
    {
        CardInfo from = Refuse.UnlessThere(request.from), to = Refuse.UnlessThere(request.to);
        CardInfo card = Refuse.UnlessThere(call.Player.Cards.Find(from.cardId));
        // The client's idea of the card must match the stored one. A request sent twice is refused
        // the second time, because the first has already changed exp or limitBreak.
        Refuse.Unless(to.cardId == card.cardId && from.exp == card.exp && from.limitBreak == card.limitBreak);
        int rarity = RarityOf(call.Tables, card), mostExp = ExpAtLimit(call.Tables, rarity, card.limitBreak);

        if (to.limitBreak == card.limitBreak)
        {
            // The gain must be above zero, since the difference is also the price: going from 300
            // to 450 takes 150 energy.
            Refuse.Unless(to.exp > card.exp && to.exp <= mostExp);
            call.TreasuryOf(call.Player, "card level").TakeEnergy(to.exp - card.exp);
        }
        else
        {
            // A limit break goes up by exactly one, leaves exp as it is and needs the card to be
            // at its present limit. The copies are only compared with card.count and not taken,
            // which is why Recycle has to leave them.
            Refuse.Unless(to.limitBreak == card.limitBreak + 1 && to.limitBreak <= LastLimitBreak(call.Tables));
            Refuse.Unless(to.exp == card.exp && card.exp >= mostExp && card.count >= CopiesFor(call.Tables, rarity, to.limitBreak));
        }
        // Must be worked out before the assignment below, after which both values are equal.
        bool isBroken = to.limitBreak != card.limitBreak;
        (card.exp, card.limitBreak) = (to.exp, to.limitBreak);
        call.Player.Cards.Put(card);
        if (isBroken) Achievements.NoteStrongerCard(call, card);
        return new ResReinforceCard { cardInfo = card, battleExp = call.Player.User.battleExp };
    }

    /// <summary>The copies that the card's limit breaks have asked for stay, and so does a card in a deck.</summary>
    public static ResRecycleCard Recycle(Call call, ReqRecycleCard request)
    {
        Tables tables = call.Tables;
        KyMasterDataAllRecord settings = tables.Parameter(vdx_Param_All_ID.UR_RECYCLE_SETTINGS);
        CardInfo card = Refuse.UnlessThere(call.Player.Cards.Find(request.cardId));
        int cost = (int)settings.param2, last = LastLimitBreak(tables);
        Refuse.Unless((int)tables.Parameter(vdx_Param_All_ID.UR_RECYCLE_AVAILABLE).param1 == 1);
        Refuse.Unless(RarityOf(tables, card) == KyMasterDataCard.RARITY_UR && card.limitBreak >= last);
        // With 12 copies, a cost of 3 and 8 needed for the last limit break, 9 remain and the
        // trade passes. With 10 copies only 7 would remain, and it is refused.
        Refuse.Unless(card.count - cost >= CopiesFor(tables, KyMasterDataCard.RARITY_UR, last));

        // Looked up before the card is touched, so a missing reward row refuses the request at no
        // cost.
        KyMasterDataRewardRecord reward = Refuse.UnlessThere(tables.Rewards.GetRecordById((int)settings.param1));
        Treasury treasury = call.TreasuryOf(call.Player, "recycled card");
        return new ResRecycleCard
        {
            forUpdate = treasury.TakeCard(card.cardId, cost),
            rewardId = reward.id,
            ticketInfo = treasury.GiveTickets(reward.ticket_id, reward.value),
        };
    }

    public static ResGetHeroMedal GetWornMedals(Call call, ReqGetHeroMedal request) => new ResGetHeroMedal()
        .With(static answer => answer.heroMedalList, call.Player.Heroes.All().SelectMany(static hero => hero.medalList));

    /// <summary>One of the hero's own medals, or a free one, buys a draw for a slot of a costume.</summary>
    public static ResSetHeroMedal DrawMedal(Call call, ReqSetHeroMedal request)
    {
        Account player = call.Player;
        HeroInfo hero = Refuse.UnlessThere(player.Heroes.Find(request.heroId));
        Refuse.Unless(hero.costumeList.Contains(request.costumeNo) && request.heroMedalIndex is >= 0 and < MedalSlots);
        Refuse.Unless(request.userMedalType == FreeMedals || request.userMedalType == hero.heroId);
        call.TreasuryOf(player, "medal change").TakeMedal(request.userMedalType);

        Random chance = call.Server.Settings.Chance;
        int level = DrawLevel(chance);
        // The medal table needs at least one row for each level from 1 to 5, as picking from an
        // empty list would throw.
        List<KyMasterDataHeroMedalRecord> kinds = call.Tables.Medals.recordList.FindAll(row => row.level == level);
        // Next leaves out its upper bound, so GREEN needs the + 1 to be drawn at all, while
        // kinds.Count fits as it is.
        var medal = new HeroMedalInfo
        {
            heroId = hero.heroId,
            costumeNo = request.costumeNo,
            medalIndex = request.heroMedalIndex,
            medalColor = (HeroMedalInfo.Color)chance.Next((int)HeroMedalInfo.Color.BLUE, (int)HeroMedalInfo.Color.GREEN + 1),
            medalId = kinds[chance.Next(kinds.Count)].id,
        };
        // A costume's slot holds one medal, so the new one replaces the old, even if the old one
        // was better.
        hero.medalList.RemoveAll(old => old.costumeNo == medal.costumeNo && old.medalIndex == medal.medalIndex);
        hero.medalList.Add(medal);
        player.Heroes.Put(hero);
        return new ResSetHeroMedal { setHeroMedalInfo = medal };
    }

    /// <summary>
    /// Takes the chances off a lot from 0 to 99 until it falls below zero; the number of steps is
    /// the level. A lot of 45 becomes 5, then -23, which gives level 2. Lots 0 to 39 give level 1,
    /// and 96 to 99 give level 5.
    /// </summary>
    private static int DrawLevel(Random chance)
    {
        int level = 0;
        for (int lot = chance.Next(s_medalChances.Sum()); lot >= 0; level++) lot -= s_medalChances[level];
        return level;
    }

    private static int RarityOf(Tables tables, CardInfo card) => Refuse.UnlessThere(tables.Cards.GetRecordById(card.cardId)).star_max;

    private static int LastLimitBreak(Tables tables) => (int)tables.Parameter(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL_INITIAL).param2;

    /// <summary>
    /// Rarity 3 reads the row CARD_LIMIT_UNLOCK_NUM_R03. The first limit break is at index 0, hence
    /// the - 1.
    /// </summary>
    private static int CopiesFor(Tables tables, int rarity, int limitBreak) =>
        (int)tables.Parameter($"CARD_LIMIT_UNLOCK_NUM_R{rarity:00}").GetParamByIndex(limitBreak - 1);

    private static int ExpAtLimit(Tables tables, int rarity, int limitBreak)
    {
        // A card without a limit break has its level limit in another row; from the first one on,
        // the limit is found at index limitBreak - 1.
        int limit = (int)(limitBreak == 0
            ? tables.Parameter(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL_INITIAL).param1
            : tables.Parameter(vdx_Param_All_ID.CARD_LIMIT_UNLOCK_LEVEL).GetParamByIndex(limitBreak - 1));
        // The limit is a level and is turned into the experience for this rarity. First throws if
        // the table has no row for that level.
        return tables.CardLevels.recordList.First(row => row.level == limit).Exp(rarity);
    }
}
