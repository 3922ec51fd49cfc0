using Servers.Content;
using structure;
using Vandrix;

namespace Servers.Game.Rewards;

/// <summary>How often a won battle brings a time reward of one grade, and what is in it.</summary>
/// <param name="Share">of the boxes that battles bring, in per cent</param>
/// <param name="RarityShares">of the cards in it, from the most common rarity up, in per cent</param>
internal sealed record BoxGrade(int Share, int Experience, int Energy, int[] RarityShares)
{
    /// <summary>In the order of <see cref="TimeReward.Type"/>.</summary>
    private static readonly BoxGrade[] s_grades =
    [
        new(Share: 60, Experience: 100, Energy: 100, RarityShares: [75, 22, 3, 0]),
        new(Share: 28, Experience: 160, Energy: 250, RarityShares: [30, 58, 10, 2]),
        new(Share: 10, Experience: 300, Energy: 600, RarityShares: [0, 40, 52, 8]),
        new(Share: 2, Experience: 500, Energy: 1500, RarityShares: [0, 0, 50, 50]),
        new(Share: 0, Experience: 200, Energy: 400, RarityShares: [0, 70, 25, 5]),
        new(Share: 0, Experience: 200, Energy: 400, RarityShares: [0, 0, 85, 15]),
    ];

    public static BoxGrade Of(TimeReward.Type type) => s_grades[(int)type];

    public static TimeReward.Type DrawForWin(Random chance) =>
        (TimeReward.Type)Draw([.. s_grades.Select(static grade => grade.Share)], chance);

    /// <summary>Among the cards that are out.</summary>
    public int DrawCard(Tables tables, int now, Random chance)
    {
        IGrouping<int, KyMasterDataCardRecord>[] rarities =
        [
            .. tables.Cards.recordList
                .Where(card => card.open_time <= ServerDay.WallClock(now).Ticks)
                .GroupBy(static card => card.star_max)
                .OrderBy(static cards => cards.Key),
        ];
        KyMasterDataCardRecord[] drawn = [.. rarities[Math.Min(Draw(RarityShares, chance), rarities.Length - 1)]];
        return drawn[chance.Next(drawn.Length)].id;
    }

    /// <returns>the place of one of the shares</returns>
    private static int Draw(int[] shares, Random chance)
    {
        int lot = chance.Next(shares.Sum()), place = 0;
        while (lot >= shares[place]) lot -= shares[place++];
        return place;
    }
}
