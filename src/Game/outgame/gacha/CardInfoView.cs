namespace Main.Abatar.CardGacha;

/// <summary>The screen that shows one card in detail.</summary>
public sealed class CardInfoView : Component
{
    /// <summary>A card of the top rarity with all its limits broken, of which the player has copies to spare.</summary>
    public static bool IsTargetOfRecycleUR(structure.CardInfo userCardInfo)
    {
        KyMasterDataAll all = KyMasterDataAll.Instance;
        return KyMasterDataAll.GetById(vdx_Param_All_ID.UR_RECYCLE_AVAILABLE) is { param1: >= 1 and < 2 }
            && KyMasterDataCard.Instance.GetRecordById(userCardInfo.cardId) is { star_max: KyMasterDataCard.RARITY_UR }
            && userCardInfo.limitBreak >= all.GetLimitBreakMax()
            && all.GetLimitBreakNum(KyMasterDataCard.RARITY_UR, all.GetLimitBreakMax()) < userCardInfo.count;
    }
}
