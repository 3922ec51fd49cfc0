namespace Vandrix;

/// <summary>
/// Follows how far the player's settings, and a phone's notch, push the interface away from the upper and the lower edge.
/// </summary>
public sealed class EdgeOffsets
{
    private int m_preBannerNotificationOffset, m_preTopUIOffset, m_preBottomUIOffset;
    private bool m_isSetIPhoneXOffset = !YbUtility.IsIphoneX();

    public static bool AreParametersReady => KyMasterDataAll.IsValid && KyMasterDataAll.Instance.IsReady();

    /// <returns>true once for each change</returns>
    public bool TryTakeTop(out float down)
    {
        down = 0;
        if (!AreParametersReady) return false;
        int banner = KyConfigParam.BannerNotificationOffset, level = KyConfigParam.TopMenuOffsetLevel;
        if (m_isSetIPhoneXOffset && banner == m_preBannerNotificationOffset && level == m_preTopUIOffset) return false;
        m_preBannerNotificationOffset = banner;
        m_preTopUIOffset = level;
        m_isSetIPhoneXOffset = true;
        down = KyMasterDataAll.Instance.GetPushBannerUIOffset(banner) + KyConfigParam.TopMenuOffsetValue;
        if (YbUtility.IsIphoneX()) down += KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_TOPUI_OFFSET)?.param3 ?? 0;
        return true;
    }

    /// <inheritdoc cref="TryTakeTop"/>
    public bool TryTakeBottom(out float up)
    {
        up = 0;
        if (!AreParametersReady || KyConfigParam.BottomMenuOffsetLevel == m_preBottomUIOffset) return false;
        m_preBottomUIOffset = KyConfigParam.BottomMenuOffsetLevel;
        up = KyConfigParam.BottomMenuOffsetValue;
        return true;
    }
}
