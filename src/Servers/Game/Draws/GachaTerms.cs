/*
 * Finds the gacha, pattern and price rows that apply to the calling player at this moment, and
 * takes the payment. A caller first picks a gacha with CardGacha or HeroGacha, then hands that row
 * to PatternOf and PriceOf. Each of these passes its result through There, which turns a missing
 * row into ERROR_OUT_OF_TERM, so callers get a row or do not go on. Pay stands apart from the
 * look-ups and belongs after the caller's last check.
 */
using packet;
using Servers.Content;
using Servers.Game.Requests;
using structure;
using Vandrix;
using static Vandrix.MASTER_GACHA_ID;

namespace Servers.Game.Draws;

/// <summary>On what terms the gachas can be drawn now. Each look-up refuses the request when there are none.</summary>
internal sealed class GachaTerms(Call call)
{
    private Tables Tables => call.Tables;
    private int Rank => (int)call.Player.User.mostBattleRank;

    public DateTime Now => ServerDay.WallClock(call.Now);

    /// <summary>Takes the price, in the gacha's currency.</summary>
    /// <returns>the tickets that are left, if it was paid with some</returns>
    public static TicketInfo? Pay(Treasury treasury, int currency, int price, int ticketId)
    {
        // An unknown currency throws and does not refuse, because the value comes from the gacha's
        // row and not from the client.
        switch ((MASTER_GACHA_ID)currency)
        {
            case GACHA_MB_NORMAL: treasury.TakeMoney(price); return null;
            case GACHA_MB_PAID: treasury.TakePaidMoney(price); return null;
            case GACHA_MB_HEROTICKET or GACHA_MB_CARDTICKET: return treasury.TakeTickets(ticketId, price);
            case GACHA_MB_FREE: return null;
            default: throw new InvalidDataException($"A gacha has the unknown currency {currency}.");
        }
    }

    /// <summary>
    /// Takes the first row in table order that passes all tests, so the caller's predicate only
    /// narrows what is on sale to this player.
    /// </summary>
    public KyMasterDataCardGachaRecord CardGacha(Predicate<KyMasterDataCardGachaRecord> isWanted) => There(
        Tables.CardGachas.recordList.Find(gacha => isWanted(gacha)
            && GachaRules.IsOnSale(gacha.start_date, gacha.rotation, Now)
            && call.Player.User.battlePoint >= gacha.display_border_bp));

    public KyMasterDataHeroGachaRecord HeroGacha(Predicate<KyMasterDataHeroGachaRecord> isWanted) => There(
        Tables.HeroGachas.recordList.Find(gacha => isWanted(gacha)
            && GachaRules.IsOnSale(gacha.start_date, gacha.rotation, Now)
            && MeetsCondition(gacha)));

    /// <summary>Of those that have not ended, the one that ends next.</summary>
    public KyMasterDataCardGachaTableRecord PatternOf(KyMasterDataCardGachaRecord gacha) => There(
        Tables.CardPatterns.recordList.Where(row => row.gacha_id == gacha.id && Now.Ticks <= row.end_date).MinBy(row => row.end_date));

    /// <inheritdoc cref="PatternOf(KyMasterDataCardGachaRecord)"/>
    public KyMasterDataHeroGachaTableRecord PatternOf(KyMasterDataHeroGachaRecord gacha) => There(
        Tables.HeroPatterns.recordList.Where(row => row.gacha_id == gacha.id && Now.Ticks <= row.end_date).MinBy(row => row.end_date));

    /// <summary>
    /// Both bounds belong to the range: a row from 3 to 5 still fits rank 5. Where ranges overlap,
    /// the earlier row wins.
    /// </summary>
    public KyMasterDataCardGachaPriceRecord PriceOf(KyMasterDataCardGachaRecord gacha) => There(
        Tables.CardPrices.recordList.Find(row => row.gacha_id == gacha.id && row.ge_battle_rank <= Rank && Rank <= row.le_battle_rank));

    public KyMasterDataHeroGachaPriceRecord PriceOf(KyMasterDataHeroGachaRecord gacha) => There(
        Tables.HeroPrices.recordList.Find(row => row.gacha_id == gacha.id && row.ge_battle_rank <= Rank && Rank <= row.le_battle_rank));

    private static T There<T>(T? found) where T : class => Refuse.UnlessThere(found, Result.ERROR_OUT_OF_TERM);

    /// <summary>
    /// A gacha can depend on an entry among the player's draws of another gacha, or on owning a
    /// hero. A hero condition whose parameter is 0 names no hero and falls through to the last
    /// case, which lets everybody in.
    /// </summary>
    private bool MeetsCondition(KyMasterDataHeroGachaRecord gacha) => (MASTER_GACHA_ID)gacha.condition switch
    {
        GACHA_CONDITION_GACHA => call.Player.HeroDraws.Find(gacha.condition_param1) is not null,
        GACHA_CONDITION_HERO when gacha.condition_param1 > 0 => call.Player.Heroes.Find(gacha.condition_param1) is not null,
        _ => true,
    };
}
