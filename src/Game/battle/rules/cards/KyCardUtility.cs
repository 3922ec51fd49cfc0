namespace Vandrix;

/// <summary>Cards' levels and records.</summary>
public static class KyCardUtility
{
    /// <summary>How far a card of that level has grown, from 0 to 1.</summary>
    public static float GetLevelGrowthRatioStatus(KyMasterDataCardRecord? aMdCardRecord, int aLevel) => aMdCardRecord is null
        ? 0
        : Math.Clamp(KyMasterDataHeroLevel.GetRatioByIdLevel(aMdCardRecord.level_growth, KyGameDefine.GetLevelClamped(aLevel)), 0, 1);

    public static structure.CardInfo CreateCardInfo(int aCardId, int aExp, int aCount) =>
        new() { cardId = aCardId, exp = aExp, count = aCount };

    public static structure.CardInfo CreateCardInfoByLevel(int aCardId, int aLevel) =>
        CreateCardInfo(aCardId, KyMasterDataCardExp.Instance.GetExpByLevel(aCardId, aLevel), 1);
}
