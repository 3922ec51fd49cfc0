using Main;

namespace Vandrix;

/// <summary>What banners and news have in common.</summary>
internal static class BannerRules
{
    /// <summary>The end does not belong to the time any more.</summary>
    public static bool IsBetween(long start, long end, DateTime time) => start <= time.Ticks && time.Ticks < end;

    /// <summary>This edition shows what is for everywhere or for its own area.</summary>
    public static bool IsTargetArea(int area) =>
        (MASTER_INFOMATION_ID)area is MASTER_INFOMATION_ID.AREA_ALL or MASTER_INFOMATION_ID.AREA_TW;

    /// <summary>"" without a text.</summary>
    public static string Text(int id) => id == 0 ? "" : KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, id);

    /// <summary>The web address of a picture.</summary>
    public static string WebImage(int id) => id == 0 ? "" : MainUtility.GetInfomationBannerUrl(TEXT_GROUP_INDEX.INFOMATION, id);
}
