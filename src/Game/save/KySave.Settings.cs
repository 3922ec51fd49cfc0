namespace Vandrix;

// The player's settings, with what they are before the first change.
public static partial class KySave
{
    public static bool SaveGraphicLevel(int aLevel) => SaveHomeValue(ESaveId.QuarityLevel, aLevel);
    public static int LoadGraphicLevel() => LoadHomeValue(ESaveId.QuarityLevel, 2);

    public static bool SaveSoundSetting(KyConfigParam.SoundSetting sound) => WriteRecord(KeyOf(ESaveId.SoundSetting), sound);
    public static KyConfigParam.SoundSetting LoadSoundSetting() =>
        ReadRecord(KeyOf(ESaveId.SoundSetting), new KyConfigParam.SoundSetting(), keepsDamaged: false);

    public static bool SaveTurnAroundSpeed(int aValue) => SaveHomeValue(ESaveId.TurnAroundSpeed, aValue);
    public static int LoadTurnAroundSpeed() => LoadHomeValue(ESaveId.TurnAroundSpeed, 5);

    public static bool SaveIsCameraReverseLR(bool aValue) => SaveHomeValue(ESaveId.IsCameraReverseLR, aValue);
    public static bool LoadIsCameraReverseLR() => LoadHomeValue(ESaveId.IsCameraReverseLR, false);

    public static bool SaveIsCameraAutoReset(bool aValue) => SaveHomeValue(ESaveId.IsCameraAutoReset, aValue);
    public static bool LoadIsCameraAutoReset() => LoadHomeValue(ESaveId.IsCameraAutoReset, true);

    public static bool SaveIsMinimapRotate(bool aValue) => SaveHomeValue(ESaveId.IsMinimapRotate, aValue);
    public static bool LoadIsMinimapRotate() => LoadHomeValue(ESaveId.IsMinimapRotate, false);

    public static bool SaveIsVisibleFriend(bool aValue) => SaveHomeValue(ESaveId.IsVisibleFriend, aValue);
    public static bool LoadIsVisibleFriend() => LoadHomeValue(ESaveId.IsVisibleFriend, false);

    public static bool SaveVandrixOffset(int aValue) => SaveHomeValue(ESaveId.VandrixOffset, aValue);
    public static int LoadVandrixOffset() => LoadHomeValue(ESaveId.VandrixOffset, 0);

    public static bool SaveTopMenuOffset(int aValue) => SaveHomeValue(ESaveId.TopMenuOffset, aValue);
    public static int LoadTopMenuOffset() => LoadHomeValue(ESaveId.TopMenuOffset, 0);

    public static bool SaveBottomMenuOffset(int aValue) => SaveHomeValue(ESaveId.BottomMenuOffset, aValue);
    public static int LoadBottomMenuOffset() => LoadHomeValue(ESaveId.BottomMenuOffset, 0);

    public static bool SaveIsChatWindowLayoutLeft(bool aValue) => SaveHomeValue(ESaveId.IsChatWindowLayoutLeft, aValue);
    public static bool LoadIsChatWindowLayoutLeft() => LoadHomeValue(ESaveId.IsChatWindowLayoutLeft, false);

    public static bool SaveIsZoomMapTranslucentBG(bool aValue) => SaveHomeValue(ESaveId.IsZoomMapTranslucentBG, aValue);
    public static bool LoadIsZoomMapTranslucentBG() => LoadHomeValue(ESaveId.IsZoomMapTranslucentBG, false);

    public static bool SaveBannerNotificationOffset(int aValue) => SaveHomeValue(ESaveId.BannerNotificationOffset, aValue);
    public static int LoadBannerNotificationOffset() => LoadHomeValue(ESaveId.BannerNotificationOffset, 0);

    public static bool SaveIsVibrateOnBattleStart(bool aValue) => SaveHomeValue(ESaveId.IsVibrateOnBattleStart, aValue);
    public static bool LoadIsVibrateOnBattleStart() => LoadHomeValue(ESaveId.IsVibrateOnBattleStart, false);

    public static bool SaveCameraAutoSwitching(int aValue) => SaveHomeValue(ESaveId.CameraAutoSwitching, aValue);
    public static int LoadCameraAutoSwitching() => LoadHomeValue(ESaveId.CameraAutoSwitching, 0);

    public static bool SaveDistributorMode(bool aValue) => SaveHomeValue(ESaveId.DistributorMode, aValue);
    public static bool LoadDistributorMode() => LoadHomeValue(ESaveId.DistributorMode, false);

    public static bool SaveIsBottomMenuLayoutReverse(bool aValue) => SaveHomeValue(ESaveId.IsBottomMenuLayoutReverse, aValue);
    public static bool LoadIsBottomMenuLayoutReverse() => LoadHomeValue(ESaveId.IsBottomMenuLayoutReverse, false);

    public static bool SaveStageMakerTurnAroundSpeed(int aValue) => SaveHomeValue(ESaveId.StageMakerTurnAroundSpeed, aValue);
    public static int LoadStageMakerTurnAroundSpeed() => LoadHomeValue(ESaveId.StageMakerTurnAroundSpeed, 5);

    public static bool SaveStageMakerIsCameraAutoReset(bool aValue) => SaveHomeValue(ESaveId.StageMakerIsCameraAutoReset, aValue);
    public static bool LoadStageMakerIsCameraAutoReset() => LoadHomeValue(ESaveId.StageMakerIsCameraAutoReset, true);

    public static bool SaveStageMakerIsCameraReverseLR(bool aValue) => SaveHomeValue(ESaveId.StageMakerIsCameraReverseLR, aValue);
    public static bool LoadStageMakerIsCameraReverseLR() => LoadHomeValue(ESaveId.StageMakerIsCameraReverseLR, false);

    public static bool SaveStageMakerIsMinimapRotate(bool aValue) => SaveHomeValue(ESaveId.StageMakerIsMinimapRotate, aValue);
    public static bool LoadStageMakerIsMinimapRotate() => LoadHomeValue(ESaveId.StageMakerIsMinimapRotate, false);

    public static bool SaveStageMakerBottomMenuOffsetLevel(int aValue) => SaveHomeValue(ESaveId.StageMakerBottomMenuOffsetLevel, aValue);
    public static int LoadStageMakerBottomMenuOffsetLevel() => LoadHomeValue(ESaveId.StageMakerBottomMenuOffsetLevel, 0);
    public static bool ExistsStageMakerBottomMenuOffsetLevel() => ExistsHome(ESaveId.StageMakerBottomMenuOffsetLevel);

    public static bool SaveStageMakerIsShowStagePreviewInList(bool aValue) =>
        SaveHomeValue(ESaveId.StageMakerIsShowStagePreviewInList, aValue);
    public static bool LoadStageMakerIsShowStagePreviewInList() => LoadHomeValue(ESaveId.StageMakerIsShowStagePreviewInList, true);
}
