using Servers.Content;
using Vandrix;

namespace Servers.Game.Draws;

/// <summary>What the column sheet_id of a hero gacha's pattern stands for.</summary>
internal enum HeroSheet
{
    /// <summary>A hero whom the player lacks, in its first costume. Who lacks none draws from all.</summary>
    NewHero = 1,

    /// <summary>Any hero, now and then in another costume.</summary>
    HeroesAndCostumes = 2,
}

/// <summary>What one draw of a hero may give, and how likely each is.</summary>
internal sealed class HeroOdds
{
    private const double CostumeShare = 0.2;

    private HeroOdds(KyMasterDataHeroVariationRecord[] heroes, KyMasterDataHeroVariationRecord[] costumes)
    {
        double heroShare = costumes.Length > 0 ? 1 - CostumeShare : 1;
        Prizes =
        [
            .. heroes.Select(row => new Prize(row.hero_id, row.costume_id, heroShare / heroes.Length)),
            .. costumes.Select(row => new Prize(row.hero_id, row.costume_id, CostumeShare / costumes.Length)),
        ];
    }

    /// <summary>Their chances make 1 together.</summary>
    public Prize[] Prizes { get; }

    /// <param name="owned">the player's heroes</param>
    public static HeroOdds Of(Tables tables, KyMasterDataHeroGachaTableRecord pattern, ICollection<int> owned, int now)
    {
        ILookup<bool, KyMasterDataHeroVariationRecord> byPlainness = Offered(tables, now).ToLookup(static row => row.costume_id == 0);
        KyMasterDataHeroVariationRecord[] missing = [.. byPlainness[true].Where(row => !owned.Contains(row.hero_id))];
        return (HeroSheet)pattern.sheet_id == HeroSheet.NewHero && missing.Length > 0
            ? new HeroOdds(missing, [])
            : new HeroOdds([.. byPlainness[true]], [.. byPlainness[false]]);
    }

    /// <summary>Every costume that lists show to everybody, of every hero that is out, in the order of the hero list.</summary>
    public static IEnumerable<KyMasterDataHeroVariationRecord> Offered(Tables tables, int now)
    {
        long ticks = ServerDay.WallClock(now).Ticks;
        return from row in tables.Costumes.recordList
               where row.display_flag == 1 && row.open_date <= ticks && !row.IsDisplayOnlyOwner()
               let hero = tables.Heroes.Find(row.hero_id)!
               where hero.display_order != 0 && hero.release_date <= ticks
               orderby hero.display_order, row.costume_id
               select row;
    }

    public Prize Draw(Random chance) => Lots.Draw(Prizes, static prize => prize.Chance, chance);

    public sealed record Prize(int HeroId, int Costume, double Chance);
}
