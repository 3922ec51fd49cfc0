namespace Vandrix;

/// <summary>Words for time rewards.</summary>
public static class KyRewardUtility
{
    /// <summary>"" for an unknown type.</summary>
    public static string GetTimeRewardTypeText(structure.TimeReward.Type type) => type switch
    {
        structure.TimeReward.Type.N => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_00),
        structure.TimeReward.Type.R => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_01),
        structure.TimeReward.Type.SR => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_02),
        structure.TimeReward.Type.SSR => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_03),
        structure.TimeReward.Type.EX1 => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_04),
        structure.TimeReward.Type.EX2 => KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_TIME_REWARD_RANK_05),
        _ => "",
    };
}
