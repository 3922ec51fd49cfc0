namespace Main;

/// <summary>Keeps header and footer clear of a screen's notch, unless the player has moved them further.</summary>
internal static class NotchDefaults
{
    private const int ClearLevel = 2;

    public static void ApplyForNewUser()
    {
        if (!YbUtility.IsIphoneX()) return;
        SetTop(ClearLevel);
        SetBottom(ClearLevel);
        SetStageMakerBottom(ClearLevel);
    }

    /// <summary>The account may have come from a device with another screen.</summary>
    public static void ApplyForRegisteredUser()
    {
        if (!YbUtility.IsIphoneX())
        {
            if (KyConfigParam.TopMenuOffsetLevel >= ClearLevel) SetTop(0);
            return;
        }
        if (KyConfigParam.TopMenuOffsetLevel < ClearLevel)
        {
            SetTop(ClearLevel);
            if (KyConfigParam.BottomMenuOffsetLevel < ClearLevel) SetBottom(ClearLevel);
        }
        if (!KySave.ExistsStageMakerBottomMenuOffsetLevel()) SetStageMakerBottom(ClearLevel);
    }

    private static void SetTop(int level) => KySave.SaveTopMenuOffset(KyConfigParam.TopMenuOffsetLevel = level);

    private static void SetBottom(int level) => KySave.SaveBottomMenuOffset(KyConfigParam.BottomMenuOffsetLevel = level);

    private static void SetStageMakerBottom(int level) =>
        KySave.SaveStageMakerBottomMenuOffsetLevel(KyConfigParam.StageMakerBottomMenuOffsetLevel = level);
}
