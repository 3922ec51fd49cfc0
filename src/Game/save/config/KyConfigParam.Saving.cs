/*
 * Carries the settings between memory and KySave, with one call per setting in each direction.
 * CreationStep runs _load once the instance is accepted; from then on the properties work on
 * m_values alone, and a change reaches the save only through Save. Values is also what the
 * properties read when there is no manager, so its initializers are the defaults in that case. A
 * new setting therefore needs a field, a line in _load and a line in _save.
 */
namespace Vandrix;

public sealed partial class KyConfigParam
{
    /// <summary>Writes every setting. One that cannot be written does not hold up the others.</summary>
    public static void Save()
    {
        // Without a manager there is nothing to keep: setters have then changed only a temporary
        // Values, gone after the call.
        if (IsValid) Instance._save();
    }

    /// <summary>
    /// Overwrites every field of m_values, so once this has run, the value for a setting that was
    /// never saved is whatever KySave returns, not the initializer below. It fills the fields
    /// directly and not through the properties, so loading a quality level tells no IEventReceiver.
    /// </summary>
    private void _load()
    {
        m_values.QualityLevel = KySave.LoadGraphicLevel();
        // Replaces the whole object; a SoundSetting fetched before loading is no longer the one
        // that Save writes.
        m_values.Sound = KySave.LoadSoundSetting();
        m_values.Usual.TurnAroundSpeed = KySave.LoadTurnAroundSpeed();
        m_values.Usual.IsCameraReverseLR = KySave.LoadIsCameraReverseLR();
        m_values.Usual.IsCameraAutoReset = KySave.LoadIsCameraAutoReset();
        m_values.Usual.IsMinimapRotate = KySave.LoadIsMinimapRotate();
        m_values.IsVisibleFriend = KySave.LoadIsVisibleFriend();
        m_values.VandrixOffset = KySave.LoadVandrixOffset();
        m_values.TopMenuOffsetLevel = KySave.LoadTopMenuOffset();
        m_values.Usual.BottomMenuOffsetLevel = KySave.LoadBottomMenuOffset();
        m_values.IsChatWindowLayoutLeft = KySave.LoadIsChatWindowLayoutLeft();
        m_values.IsBottomMenuLayoutReverse = KySave.LoadIsBottomMenuLayoutReverse();
        m_values.IsZoomMapTranslucentBG = KySave.LoadIsZoomMapTranslucentBG();
        m_values.BannerNotificationOffset = KySave.LoadBannerNotificationOffset();
        m_values.IsVibrateOnBattleStart = KySave.LoadIsVibrateOnBattleStart();
        m_values.CameraAutoSwitching = KySave.LoadCameraAutoSwitching();
        m_values.DistributorMode = KySave.LoadDistributorMode();
        m_values.StageMaker.TurnAroundSpeed = KySave.LoadStageMakerTurnAroundSpeed();
        m_values.StageMaker.IsCameraReverseLR = KySave.LoadStageMakerIsCameraReverseLR();
        m_values.StageMaker.IsCameraAutoReset = KySave.LoadStageMakerIsCameraAutoReset();
        m_values.StageMaker.IsMinimapRotate = KySave.LoadStageMakerIsMinimapRotate();
        m_values.StageMaker.BottomMenuOffsetLevel = KySave.LoadStageMakerBottomMenuOffsetLevel();
        m_values.StageMakerIsShowStagePreviewInList = KySave.LoadStageMakerIsShowStagePreviewInList();
    }

    /// <summary>
    /// Names Usual and StageMaker outright. The public properties pick one of the two by the active
    /// scene, so saving through them from the stage maker would write its camera speed over the
    /// usual one.
    /// </summary>
    private void _save()
    {
        KySave.SaveGraphicLevel(m_values.QualityLevel);
        KySave.SaveSoundSetting(m_values.Sound);
        KySave.SaveTurnAroundSpeed(m_values.Usual.TurnAroundSpeed);
        KySave.SaveIsCameraReverseLR(m_values.Usual.IsCameraReverseLR);
        KySave.SaveIsCameraAutoReset(m_values.Usual.IsCameraAutoReset);
        KySave.SaveIsMinimapRotate(m_values.Usual.IsMinimapRotate);
        KySave.SaveIsVisibleFriend(m_values.IsVisibleFriend);
        KySave.SaveVandrixOffset(m_values.VandrixOffset);
        KySave.SaveTopMenuOffset(m_values.TopMenuOffsetLevel);
        KySave.SaveBottomMenuOffset(m_values.Usual.BottomMenuOffsetLevel);
        KySave.SaveIsChatWindowLayoutLeft(m_values.IsChatWindowLayoutLeft);
        KySave.SaveIsBottomMenuLayoutReverse(m_values.IsBottomMenuLayoutReverse);
        KySave.SaveIsZoomMapTranslucentBG(m_values.IsZoomMapTranslucentBG);
        KySave.SaveBannerNotificationOffset(m_values.BannerNotificationOffset);
        KySave.SaveIsVibrateOnBattleStart(m_values.IsVibrateOnBattleStart);
        KySave.SaveCameraAutoSwitching(m_values.CameraAutoSwitching);
        KySave.SaveDistributorMode(m_values.DistributorMode);
        KySave.SaveStageMakerTurnAroundSpeed(m_values.StageMaker.TurnAroundSpeed);
        KySave.SaveStageMakerIsCameraReverseLR(m_values.StageMaker.IsCameraReverseLR);
        KySave.SaveStageMakerIsCameraAutoReset(m_values.StageMaker.IsCameraAutoReset);
        KySave.SaveStageMakerIsMinimapRotate(m_values.StageMaker.IsMinimapRotate);
        KySave.SaveStageMakerBottomMenuOffsetLevel(m_values.StageMaker.BottomMenuOffsetLevel);
        KySave.SaveStageMakerIsShowStagePreviewInList(m_values.StageMakerIsShowStagePreviewInList);
    }

    private sealed class Values
    {
        /// <summary>
        /// Two separate objects of the same shape, filled in place. OfScene hands out one or the
        /// other, so a change made in the stage maker leaves the usual settings alone.
        /// </summary>
        public readonly SceneValues Usual = new(), StageMaker = new();
        public SoundSetting Sound = new();
        /// <summary>
        /// Level 2, until _load puts the saved level here.
        /// </summary>
        public int QualityLevel = KyConfigQualityLevelDefine.DEFAULT_LEVEL;
        /// <summary>
        /// Zero has a meaning for each: no offset chosen, the first offset level, no room for
        /// banners, and EType.OFF for the camera.
        /// </summary>
        public int VandrixOffset, TopMenuOffsetLevel, BannerNotificationOffset, CameraAutoSwitching;
        public bool IsVisibleFriend, IsChatWindowLayoutLeft, IsBottomMenuLayoutReverse, IsZoomMapTranslucentBG;
        public bool IsVibrateOnBattleStart, DistributorMode;
        public bool StageMakerIsShowStagePreviewInList = true;
    }

    /// <summary>The settings of which the stage maker has copies of its own.</summary>
    private sealed class SceneValues
    {
        /// <summary>
        /// Speed starts in the middle of its range of 1 to 10, the offset at level 0.
        /// </summary>
        public int TurnAroundSpeed = 5, BottomMenuOffsetLevel;
        public bool IsCameraReverseLR, IsCameraAutoReset = true, IsMinimapRotate;
    }
}
