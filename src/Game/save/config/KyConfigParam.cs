namespace Vandrix;

/// <summary>
/// The player's settings on this machine. They are read from the save once and written by <see cref="Save"/>; setters neither check
/// nor save. In a world without this manager every setting has its default and cannot be changed.
/// </summary>
public sealed partial class KyConfigParam : Singleton<KyConfigParam>
{
    /// <summary>The offset levels that a login gives to devices without and with a notched screen.</summary>
    public const int TOP_MENU_OFFSET_DEFAULT = 0, IPHONEX_TOP_MENU_OFFSET_DEFAULT = 2, IPHONEX_BOTTOM_MENU_OFFSET_DEFAULT = 2;

    private const int OffsetLevels = 4;

    private readonly Values m_values = new();

    /// <summary>Reacts at once when the player changes the quality level.</summary>
    public interface IEventReceiver
    {
        void OnQualityLevelChanged(int aLevel);
    }

    /// <summary>1 to 5. A change is told to every receiver below an active root, hidden ones included.</summary>
    public static int QualityLevel
    {
        get => Now.QualityLevel;
        set
        {
            if (!IsValid || value == Now.QualityLevel) return;
            Now.QualityLevel = value;
            TellQualityLevel(value);
        }
    }

    public static SoundSetting Sound => Now.Sound;

    /// <summary>Of the camera under a drag, 1 to 10.</summary>
    public static int TurnAroundSpeed { get => OfScene.TurnAroundSpeed; set => OfScene.TurnAroundSpeed = value; }

    /// <summary>Drags turn the camera the other way.</summary>
    public static bool IsCameraReverseLR { get => OfScene.IsCameraReverseLR; set => OfScene.IsCameraReverseLR = value; }

    /// <summary>The camera turns back behind the hero as it moves.</summary>
    public static bool IsCameraAutoReset { get => OfScene.IsCameraAutoReset; set => OfScene.IsCameraAutoReset = value; }

    /// <summary>The minimap turns with the camera.</summary>
    public static bool IsMinimapRotate { get => OfScene.IsMinimapRotate; set => OfScene.IsMinimapRotate = value; }
    public static bool IsVisibleFriend { get => Now.IsVisibleFriend; set => Now.IsVisibleFriend = value; }

    /// <summary>How far up the target ring lies, 1 to 9; at 10, and at 0 until the player has chosen, it lies at its usual place.</summary>
    public static int VandrixOffset { get => Now.VandrixOffset; set => Now.VandrixOffset = value; }

    /// <summary>0 to 3; <see cref="TopMenuOffsetValue"/> tells how much that is.</summary>
    public static int TopMenuOffsetLevel { get => Now.TopMenuOffsetLevel; set => Now.TopMenuOffsetLevel = value; }

    /// <summary>0 to 3; <see cref="BottomMenuOffsetValue"/> tells how much that is.</summary>
    public static int BottomMenuOffsetLevel { get => OfScene.BottomMenuOffsetLevel; set => OfScene.BottomMenuOffsetLevel = value; }

    /// <summary>The stage maker's own, whatever scene is active.</summary>
    public static int StageMakerBottomMenuOffsetLevel
    {
        get =>
        Now.StageMaker.BottomMenuOffsetLevel; set => Now.StageMaker.BottomMenuOffsetLevel = value;
    }
    public static bool IsChatWindowLayoutLeft { get => Now.IsChatWindowLayoutLeft; set => Now.IsChatWindowLayoutLeft = value; }

    /// <summary>The battle's footer is mirrored.</summary>
    public static bool IsBottomMenuLayoutReverse { get => Now.IsBottomMenuLayoutReverse; set => Now.IsBottomMenuLayoutReverse = value; }

    /// <summary>The stage shines through the spectator's large map.</summary>
    public static bool IsZoomMapTranslucentBG { get => Now.IsZoomMapTranslucentBG; set => Now.IsZoomMapTranslucentBG = value; }

    /// <summary>1: the interface makes room for the system's banners; 0: it does not.</summary>
    public static int BannerNotificationOffset { get => Now.BannerNotificationOffset; set => Now.BannerNotificationOffset = value; }
    public static bool IsVibrateOnBattleStart { get => Now.IsVibrateOnBattleStart; set => Now.IsVibrateOnBattleStart = value; }

    /// <summary>
    /// Among whom the spectator's camera switches by itself, as <see cref="KyConfigMenuContentCameraAutoSwitching.EType"/> counts.
    /// </summary>
    public static int CameraAutoSwitching { get => Now.CameraAutoSwitching; set => Now.CameraAutoSwitching = value; }

    /// <summary>Only music that may be streamed is played.</summary>
    public static bool DistributorMode { get => Now.DistributorMode; set => Now.DistributorMode = value; }
    public static bool StageMakerIsShowStagePreviewInList
    {
        get =>
        Now.StageMakerIsShowStagePreviewInList; set => Now.StageMakerIsShowStagePreviewInList = value;
    }

    /// <summary>How far the upper part of the battle's interface moves down; 0 while the parameters are not loaded.</summary>
    public static float TopMenuOffsetValue => OffsetOf(TopMenuOffsetLevel);

    /// <summary>How far the lower part of the battle's interface moves up; 0 while the parameters are not loaded.</summary>
    public static float BottomMenuOffsetValue => OffsetOf(BottomMenuOffsetLevel);

    /// <summary>The music's players have been given the saved volume.</summary>
    public bool IsSoundSettingInitialized { get; private set; }

    private static Values Now => IsValid ? Instance.m_values : new Values();

    private static bool _isStageMakerScene => Scenes.Active.Name == KySceneNameDefine.StageMaker;

    private static SceneValues OfScene => _isStageMakerScene ? Now.StageMaker : Now.Usual;

    /// <param name="aLevel">the lowest one at which a feature is on; see <see cref="KyConfigQualityLevelDefine"/></param>
    public static bool IsEnableQualityLevel(int aLevel) => QualityLevel >= aLevel;

    /// <summary>Gives the music's players the volume of the settings.</summary>
    /// <returns>whether there were any</returns>
    public static bool ApplyMusicVolume() => KyAudioManager.IsValid && Apply(Sound.BGM, KyAudioManager.Instance.AudioBgmPlayers);

    /// <summary>The same for sounds that go on and on, such as a brook. All others ask for theirs when they begin.</summary>
    public static bool ApplyEffectVolume() => KyAudioManager.IsValid && Apply(Sound.SE, KyAudioManager.Instance.AudioSePlayers);

    protected override void CreationStep()
    {
        if (CheckInstance()) _load();
    }

    protected override void FrameStep()
    {
        if (!IsSoundSettingInitialized) IsSoundSettingInitialized = ApplyMusicVolume();
    }

    private static bool Apply(SoundSetting.VolumeSetting volume, List<KyAudioPlayer> players)
    {
        foreach (KyAudioPlayer player in players) volume.ApplyTo(player);
        return players.Count > 0;
    }

    private static float OffsetOf(int level)
    {
        if (level is < 0 or >= OffsetLevels || !KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) return 0;
        return KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_BOTTOMUI_OFFSET)?.GetParamByIndex(level) ?? 0;
    }

    /// <summary>Receivers may make and destroy objects, so the roots are listed first.</summary>
    private static void TellQualityLevel(int level)
    {
        SceneObject[] roots = [.. Scenes.All.SelectMany(static scene => scene.Roots).Where(static root => root.ActiveSelf)];
        foreach (SceneObject root in roots)
        {
            if (root == null) continue;
            foreach (Component component in root!.GetComponentsInChildren<Component>(includeInactive: true))
                if (component != null && component is IEventReceiver receiver) receiver.OnQualityLevelChanged(level);
        }
    }
}
