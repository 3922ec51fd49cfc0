using Main.Common;

namespace Main.Abatar.HeroGacha;

/// <summary>The hero gachas that the player can see.</summary>
public sealed class GachaList : FixedListPanel<GachaComponent, GachaItem>
{
    /// <param name="dailyExchangeHeroInfo">without it the hero of the day is not listed</param>
    public void SetData(message.ResGetDailyExchangeHero? dailyExchangeHeroInfo)
    {
        customItems.Clear();
        foreach (KyMasterDataHeroGachaRecord gacha in KyMasterDataHeroGacha.GetEnableRecordList().Where(HeroGachaUtility.IsOffered))
        {
            if (gacha.condition == (int)MASTER_GACHA_ID.GACHA_CONDITION_GACHA && !HeroGachaUtility.IsConditionPlayable(gacha)) continue;
            if (gacha.IsSelection() && dailyExchangeHeroInfo is null) continue;
            customItems.Add(new GachaItem { gachaId = gacha.id, pattern = KyMasterDataHeroGachaTable.FindPattern(gacha.id) });
        }
        UpdateItems();
    }
}

/// <summary>One row of that list.</summary>
public sealed class GachaItem
{
    public int gachaId, pattern;

    /// <summary>Written by the row.</summary>
    public bool playable;
}
