namespace Vandrix;

/// <summary>
/// Follows how far the player's settings, and a phone's notch, push the interface away from the upper and the lower edge.
/// </summary>
public sealed class EdgeOffsets
{
    private int m_preBannerNotificationOffset, m_preBottomUIOffset;
    private bool m_isSetIPhoneXOffset = !YbUtility.IsIphoneX();

    public static bool AreParametersReady => KyMasterDataAll.IsValid && KyMasterDataAll.Instance.IsReady();

    /// <returns>true once for each change</returns>
    public bool TryTakeTop(out float down)
    {
        down = 0;
        if (!AreParametersReady || (m_isSetIPhoneXOffset && KyConfigParam.BannerNotificationOffset == m_preBannerNotificationOffset))
            return false;
        m_preBannerNotificationOffset = KyConfigParam.BannerNotificationOffset;
        m_isSetIPhoneXOffset = true;
        down = KyMasterDataAll.Instance.GetPushBannerUIOffset(m_preBannerNotificationOffset);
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
