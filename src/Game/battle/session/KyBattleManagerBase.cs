using System.Collections;
using battle;

namespace Vandrix;

/// <summary>
/// Runs one battle from the start of its scene to its result; each mode has a manager of its own that derives from this.
/// </summary>
public abstract partial class KyBattleManagerBase : Component
{
    private const int FrameRate = 30, FramesBeforeStart = 3;
    private const string SoundBank = "game";

    protected structure.PlayMode m_playMode;
    protected string m_BattleId = "";
    protected int m_RoomHostId;

    /// <summary>None until the host has made it, or sent it.</summary>
    protected structure.GameRule? m_gameRule;
    protected structure.SyncGame? m_syncGame;

    /// <summary>What the host sends of the game's state; it always holds <see cref="m_syncGame"/>.</summary>
    protected readonly PshSyncGame m_pshSyncGame = new();
    protected bool m_is2on2;

    /// <summary>Relay messages count only from here on.</summary>
    protected bool m_isLoadingCompleted;

    /// <summary>The battle is being left: an error is shown, or the scene is about to change.</summary>
    protected bool m_isExitBattle;

    /// <summary>A penalty for suspending the program runs.</summary>
    protected bool m_isCheckLongUpdateInterval;
    protected bool m_isRoomAliveTimeOut;
    protected bool m_forceSendSyncGame;
    protected int m_forceSendSyncHeroUserId;

    /// <summary>How fast the clock runs once a side holds all lands; 0: the battle ends then.</summary>
    protected float m_timeAfterConquered;
    protected float m_landCaptureRatio = 1;

    public bool IsGameStarted => m_syncGame is { isStarted: true } && m_isLoadingCompleted;
    public bool IsGameEnded => m_syncGame is { isEnded: true };
    public bool IsSyncedGame => m_syncGame is not null;
    public bool IsGameExit => m_isExitBattle;

    /// <summary>Nothing counts any more: the player is on the way out, or has been told that the battle is gone.</summary>
    public virtual bool IsAbandoned => m_isExitBattle;
    public bool Is2on2Battle => m_is2on2;
    public bool CanProcessPacket => m_isLoadingCompleted;

    /// <summary>The seconds that are left.</summary>
    public float GameTimer => m_syncGame?.time ?? 0;

    public bool IsPlayVersus => m_playMode == structure.PlayMode.PLAY_MODE_VERSUS;
    public bool IsPlayCoop => m_playMode == structure.PlayMode.PLAY_MODE_COOP;
    public int UserId => KyGameStatus.Instance.userId;
    public bool IsServerHost => m_RoomHostId == UserId;
    public bool IsServerClient => !IsServerHost;

    public structure.GameRule? GameRule => m_gameRule;
    public int RuleId => m_gameRule?.ruleId ?? 0;
    public float TimeAfterConquered => m_timeAfterConquered;

    /// <summary>Only the first group that is set stays.</summary>
    public int FirstLandCaptureGroup
    {
        get => m_syncGame?.firstLandCaptureGroupId ?? 0;
        set
        {
            if (m_syncGame is { firstLandCaptureGroupId: 0 }) m_syncGame.firstLandCaptureGroupId = value;
        }
    }

    public virtual string RuleText => "";
    public virtual bool IsChallengeSuccess => false;
    public virtual float InputPenaltyTimer => 0;
    public virtual float InputPenaltyLength => 0;

    public float GetLandCaptureRatio() => m_landCaptureRatio;

    public virtual bool NeedReportResult() => true;
    public virtual void CloseChallengeStart() { }

    protected virtual void _onAwake() { }
    protected virtual void _onStart() { }
    protected virtual void _onUpdate() { }
    protected virtual void _onDestroy() => KyGameStatus.ResetBattleCustomRule();

    protected sealed override void CreationStep()
    {
        if (YbAssetBundleLoaderEx.IsValid) YbAssetBundleLoaderEx.Instance.SetDirty(false);
        Time.TargetFrameRate = FrameRate;
        _onAwake();
    }

    protected sealed override IEnumerator StartRoutineStep()
    {
        KySceneManager.Instance.SetStateBlackOut();
        for (int frame = 0; frame < FramesBeforeStart; frame++) yield return null;
        ReleaseUnused();
        KyMasterDataHero.Instance.StartLoadAsync();
        KyAudioManager.LoadCommon(null);
        KyAudioManager.LoadSE(SoundBank, null);
        KyAudioManager.LoadVoice(SoundBank, null);
        _onStart();
    }

    protected sealed override void FrameStep() => _onUpdate();
    protected sealed override void DestructionStep() => _onDestroy();

    protected override void PauseStep(bool isPaused)
    {
        Log.Info($"{GetType().Name}: paused {isPaused}");
        if (isPaused) KyLocalNotification.RegisterSystemLocalNotification();
        else KyLocalNotification.UnregisterSystemLocalNotification();
    }

    protected override void QuitStep()
    {
        Log.Info($"{GetType().Name}: quit");
        KyLocalNotification.RegisterSystemLocalNotification();
    }

    /// <summary>Drops the assets that nothing uses and collects the garbage, while nobody sees the pause.</summary>
    protected static void ReleaseUnused() => Scenes.UnloadUnusedAssets();

    protected static void ShowLoadingMark(bool isShown)
    {
        if (Network.WebSocket.ObservableSocketUI.IsValid) Network.WebSocket.ObservableSocketUI.Instance.Loading(isShown);
    }

    /// <summary>From the stage's own camera to the one behind the player, for modes in which no teams appear.</summary>
    protected static void ShowField()
    {
        KyBattleController.NotifyGameCamera();
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        KyCameraFader.Invisible();
        KyBattleGuiStageAndSong.SetIsShow(false);
        KyBattleController.AdatpFogDensity();
        KyBattleController.AdaptBattleStartDirectionalLight(false);
        KyBattleGuiPlayerNameManager.StartVisible();
    }

    /// <summary>Lights the stage where nobody fights, and leaves the picture covered.</summary>
    protected void SetUpPeacefulStage()
    {
        SetGraphicLevel(KyConfigParam.QualityLevel);
        KyBattleController.AdatpFogDensity();
        KyBattleController.AdaptBattleStartDirectionalLight(false);
        KyCameraFader.SetStateOut();
        KySceneManager.Instance.SetStateOpened();
        KyBattleController.RevertDirectionalLightDefault();
        KyCameraFader.Invisible();
        KySceneManager.Instance.SetStateBlackOut();
    }

    /// <summary>Uncovers the picture. The heroes run from now on, without a countdown.</summary>
    protected void OpenPeacefulStage()
    {
        m_isLoadingCompleted = true;
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        ShowLoadingMark(false);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        m_syncGame!.isStarted = true;
        m_countDownTimer.countdown = 0;
        m_isCountdown = m_isTeamAppearance = false;
        m_sendGameSyncTimer = 0;
    }

    /// <summary>The tables are there, and are those that the other clients have.</summary>
    protected IEnumerator WaitForSystems()
    {
        while (!KyBattleController.IsReadySystem()) yield return null;
        yield return WaitFor(Main.CacheData.ObservableMasterData.LoadChanged());
    }

    protected void SetSyncGame(structure.SyncGame? state) => m_pshSyncGame.syncGame = m_syncGame = state;
}
