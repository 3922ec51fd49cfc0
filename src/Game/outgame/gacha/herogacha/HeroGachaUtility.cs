using Main.CacheData;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar.HeroGacha;

/// <summary>Which hero gachas are there for the player.</summary>
public static class HeroGachaUtility
{
    /// <summary>The player has the hero, or has drawn the gacha, that this one asks for.</summary>
    public static bool IsConditionPlayable(KyMasterDataHeroGachaRecord gachaRecord) => (MASTER_GACHA_ID)gachaRecord.condition switch
    {
        GACHA_CONDITION_GACHA => ObservableUserData.HeroGacha.Get(gachaRecord.condition_param1) is not null,
        GACHA_CONDITION_HERO when gachaRecord.condition_param1 >= 1 =>
            ObservableUserData.Hero.Get(gachaRecord.condition_param1) is not null,
        _ => true,
    };

    /// <summary>It is on sale, has a pattern, and is not used up.</summary>
    internal static bool IsOffered(KyMasterDataHeroGachaRecord gacha) =>
        gacha.IsOnSale()
        && !(gacha.type == (int)GACHA_TYPE_COUNT && ObservableUserData.HeroGacha.Get(gacha.id)?.total_count >= gacha.type_param1)
        && KyMasterDataHeroGachaTable.FindPattern(gacha.id) != 0;
}
