using message;
using Servers.Content;
using Vandrix;
using static Vandrix.KyMasterDataCard;

namespace Servers.Game.Draws;

/// <summary>What one draw of a card may give: first a rarity by its share, then one of that rarity's cards, each alike.</summary>
internal sealed class CardOdds
{
    /// <summary>Of so many cards or more that are drawn at once, the last is drawn by <see cref="Assured"/>.</summary>
    public const int AssuringCount = 10;

    private CardOdds(IEnumerable<Tier> tiers)
    {
        Tier[] held = [.. tiers.Where(static tier => tier.Chance > 0 && tier.Cards.Length > 0)];
        double sum = held.Sum(static tier => tier.Chance);
        Tiers = [.. held.Select(tier => tier with { Chance = tier.Chance / sum })];
    }

    /// <summary>The rarest first. Their chances make 1 together.</summary>
    public Tier[] Tiers { get; }

    /// <summary>The same without the cards below SR; for a gacha that has no others, the same.</summary>
    public CardOdds Assured =>
        Tiers is [{ Rarity: >= RARITY_SR }, ..] ? new CardOdds(Tiers.Where(static tier => tier.Rarity >= RARITY_SR)) : this;

    /// <summary>What is certain of a card that is drawn so.</summary>
    public ResPlayCardGacha.FixedResult Promise => Tiers switch
    {
        [{ Rarity: RARITY_UR }] => ResPlayCardGacha.FixedResult.UR,
        [{ Rarity: RARITY_SR }] => ResPlayCardGacha.FixedResult.SR,
        [.., { Rarity: RARITY_SR }] => ResPlayCardGacha.FixedResult.SR_OVER,
        _ => ResPlayCardGacha.FixedResult.NONE,
    };

    /// <param name="rank">the highest that the player has had</param>
    public static CardOdds Of(Tables tables, KyMasterDataCardGachaTableRecord pattern, int rank, int now)
    {
        ILookup<int, KyMasterDataCardRecord> cards =
            Offered(tables, now).Where(card => card.get_rank <= rank).ToLookup(static card => card.star_max);
        float[] shares = [pattern.ratio_rare1, pattern.ratio_rare2, pattern.ratio_rare3, pattern.ratio_rare4];
        return new CardOdds(shares.Select((share, at) => new Tier(at + 1, share, [.. cards[at + 1]])).Reverse());
    }

    /// <summary>Every card that is out and belongs to no event, at whatever rank.</summary>
    public static IEnumerable<KyMasterDataCardRecord> Offered(Tables tables, int now) => tables.Cards.recordList.Where(card =>
        card.is_event == (int)MASTER_CARD_ID.EVENT_NONE && card.open_time <= ServerDay.WallClock(now).Ticks);

    public KyMasterDataCardRecord Draw(Random chance)
    {
        KyMasterDataCardRecord[] cards = Lots.Draw(Tiers, static tier => tier.Chance, chance).Cards;
        return cards[chance.Next(cards.Length)];
    }

    public sealed record Tier(int Rarity, double Chance, KyMasterDataCardRecord[] Cards);
}
