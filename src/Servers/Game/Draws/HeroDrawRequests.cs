/*
 * Lists the player's hero draws and plays one draw. Play gathers the gacha, pattern and price from
 * GachaTerms, checks the request against them, and works out the odds before anything is paid.
 * Then it pays, lets Give hand out the prize, records the draw and advances the missions. The
 * balances come last, so that the answer shows them after payment and prize.
 */
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Draws;

/// <summary>The gachas of heroes. Each draw brings a medal of its hero, and a costume that the player had brings gems.</summary>
internal static class HeroDrawRequests
{
    private const string Reason = "hero draw";

    public static ResGetHeroGachaList GetList(Call call, ReqGetHeroGachaList request) =>
        new ResGetHeroGachaList().With(static answer => answer.gacha, call.Player.HeroDraws.All());

    public static ResPlayHeroGacha Play(Call call, ReqPlayHeroGacha request)
    {
        Account player = call.Player;
        var terms = new GachaTerms(call);
        KyMasterDataHeroGachaRecord gacha = terms.HeroGacha(row => row.id == request.gachaId);
        KyMasterDataHeroGachaTableRecord pattern = terms.PatternOf(gacha);
        KyMasterDataHeroGachaPriceRecord price = terms.PriceOf(gacha);
        // The client sends the price that it showed. If that differs from the present one, the
        // draw is refused and the player is not charged an unexpected sum.
        Refuse.Unless(!gacha.IsSelection() && request.cost == price.price && request.playNum is 0 or 1);
        HeroGacha? played = player.HeroDraws.Find(gacha.id);
        Refuse.Unless(request.pattern == pattern.pattern && PlayWindow.Of(gacha, played, terms.Now).IsOpen, Result.ERROR_OUT_OF_TERM);
        // The heroes owned before the draw decide which ones count as missing, so this comes
        // before Give.
        HeroOdds odds = HeroOdds.Of(call.Tables, pattern, player.Heroes.All().ConvertAll(static hero => hero.heroId), call.Now);

        Treasury treasury = call.TreasuryOf(player, Reason);
        var answer = new ResPlayHeroGacha { ticketInfo = GachaTerms.Pay(treasury, gacha.currency, price.price, price.ticket_id) };
        Give(call, treasury, odds.Draw(call.Server.Settings.Chance), answer);
        // On the first draw there is no entry yet, so one is made. The answer refers to the same
        // object as played, so the count and date set next appear in it too.
        answer.gachaInfo = played ??= new HeroGacha { gachaId = gacha.id };
        played.total_count++;
        played.last_play_date = call.Now;
        player.HeroDraws.Put(played);
        call.MissionsOf(player).Advance(MASTER_MISSION_ID.TYPE_GACHA, 1);

        answer.totalBattleExp = player.User.battleExp;
        answer.moneyCharge = player.User.moneyCharge;
        answer.moneyFree = player.User.moneyFree;
        answer.ticketHeroGacha = player.User.ticketHeroGacha;
        return answer;
    }

    private static void Give(Call call, Treasury treasury, HeroOdds.Prize prize, ResPlayHeroGacha answer)
    {
        const int Consolation = KyMasterDataUtility.REWARD_ID_DUPLICATION_HERO_VARIATION;
        // Has to be asked before GiveCostume below, or the costume just drawn could count as one
        // that the player had. Without the hero, the look-up yields null, which is not true, so it
        // is no duplicate.
        bool isDuplicate = call.Player.Heroes.Find(prize.HeroId)?.costumeList.Contains(prize.Costume) == true;
        // The reward is reported only if it was really granted.
        if (isDuplicate && call.GrantsFor(call.Player, Reason).TryGive(Consolation)) answer.getRewardId.Add(Consolation);
        answer.forEffect.Add(new HeroInfo { heroId = prize.HeroId, costumeNo = prize.Costume });
        answer.hero.Add(treasury.GiveCostume(prize.HeroId, prize.Costume));
        answer.userMedalInfo = treasury.GiveMedals(prize.HeroId, 1);
    }
}
