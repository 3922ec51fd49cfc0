using structure;
using Vandrix;

namespace Servers.Game.Draws;

/// <summary>What a drawn or exchanged card brings.</summary>
/// <param name="Owned">the player's card afterwards</param>
/// <param name="Bonus">further energy, for the copies of a card that the player had already</param>
internal sealed record CardPrize(CardInfo Owned, int Energy, int Bonus)
{
    /// <summary>Of one copy, from the most common rarity up.</summary>
    private static readonly int[] s_energies = [20, 40, 100, 300];

    /// <param name="energyRate">that of the gacha's pattern</param>
    public static CardPrize Give(Treasury treasury, KyMasterDataCardRecord card, int copies, float energyRate)
    {
        CardInfo owned = treasury.GiveCard(card.id, copies);
        int each = (int)MathF.Round(s_energies[card.star_max - 1] * energyRate);
        int duplicates = Math.Min(copies, owned.count - 1);
        var prize = new CardPrize(owned, copies * each, duplicates * each / 2);
        treasury.GiveEnergy(prize.Energy + prize.Bonus);
        return prize;
    }
}
