/*
 * Takes the battle from the loading wait to the start signal, with the host deciding and the other
 * clients following its packets. Clients repeat a ready packet while they wait; once the real
 * players have reported or the wait is over, the host opens the team presentation and announces
 * it. The camera routines show one team after the other, StartCountdown fills the timer,
 * UpdateBattleStartCountDown runs it down, and at zero the host starts the game. These steps share
 * the flags for appearance and countdown and the started state, by which they tell packets that
 * come too late.
 */
using System.Collections;
using battle;
using structure;

namespace Vandrix;

/// <summary>Between loading and play: all report that they are ready, the teams are presented, the host counts down.</summary>
public abstract partial class KyBattleManagerBase
{
    private const float ReadyInterval = 0.5f, CountdownInterval = 0.5f;
    private const float ShortestStageCamera = 6, StageCameraAfterReady = 1;
    private const float TeamCameraWithoutClip = 3, TeamCameraCutEarly = 0.05f;
    private const string StartClips = "Camera/ch_cam_anim_gamestart_";

    protected readonly List<int> m_ReadyPlayerId = [];
    protected float m_LastSendReadyPacket;

    /// <summary>How long the stage has been shown, and when the host lets the teams appear.</summary>
    protected float m_stageCameraTimer, m_stageCameraEndTime;

    /// <summary>On the host: all are ready, or were waited for long enough.</summary>
    protected bool m_isAllPlayerCreated;
    protected bool m_isTeamAppearance, m_isCountdown;
    protected bool m_isPlayTeamCameraBlue, m_isPlayTeamCameraRed;

    /// <summary>Holds the seconds that are left; the host sends it as it is.</summary>
    protected readonly PshGameCountdown m_countDownTimer = new();

    /// <summary>Seconds since the host has last sent the countdown or the game's state.</summary>
    protected float m_sendGameSyncTimer;

    public List<int> ReadyPlayerId => m_ReadyPlayerId;
    public bool IsTeamAppearance => m_isTeamAppearance;
    public bool IsCountdown => m_isCountdown;
    public float CountdownTimer => m_countDownTimer.countdown;
    public bool IsPlayTeamCameraBlue { get => m_isPlayTeamCameraBlue; set => m_isPlayTeamCameraBlue = value; }
    public bool IsPlayTeamCameraRed { get => m_isPlayTeamCameraRed; set => m_isPlayTeamCameraRed = value; }

    /// <summary>The seconds of countdown, battle and result cut.</summary>
    protected static KyMasterDataAllRecord TimeParam => KyMasterDataAll.GetRequired(vdx_Param_All_ID.BT_TIME_PARAM);

    /// <summary>
    /// Turns false as soon as a later phase begins or the battle is left, which also ends
    /// ReportReadyWhileWaiting.
    /// </summary>
    protected bool IsWaitingForPlayers => !IsGameStarted && !m_isTeamAppearance && !m_isCountdown && !m_isExitBattle;

    public int GetPrepareWaitPlayerNum()
    {
        int missing = 0;
        foreach (int userId in KyNetworkController.RealPlayerIds)
            if (!m_ReadyPlayerId.Contains(userId)) missing++;
        return missing;
    }

    public bool CheckAllPlayerReady() => GetPrepareWaitPlayerNum() < 1;

    public void OnPshGameReadyCallback(PshGameReady aPacket)
    {
        // Clients repeat this packet until the wait ends, so an id is entered once and ids outside
        // the real players are dropped.
        bool isExpected = KyNetworkController.RealPlayerIds.Contains(aPacket.userId);
        if (isExpected && !m_ReadyPlayerId.Contains(aPacket.userId)) m_ReadyPlayerId.Add(aPacket.userId);
    }

    /// <summary>Once a frame before the start; the host decides here when the teams appear.</summary>
    /// <returns>the countdown runs</returns>
    public bool CheckBattleStartCountDown()
    {
        if (m_isCountdown) return true;
        if (!KyNetworkController.IsServer() || !KyBattleController.IsHost() || !m_isLoadingCompleted || m_isTeamAppearance) return false;
        if (!m_isAllPlayerCreated && (IsLoadingWaitOver || CheckAllPlayerReady()))
        {
            // The flag lets the end time be set once; computed anew each frame, it would stay a
            // second ahead of the timer and not be reached. Ready at 3 s gives max(4, 6) = 6,
            // ready at 9 s gives 10.
            m_isAllPlayerCreated = true;
            m_stageCameraEndTime = MathF.Max(m_stageCameraTimer + StageCameraAfterReady, ShortestStageCamera);
        }
        if (m_isAllPlayerCreated && m_stageCameraTimer >= m_stageCameraEndTime) StartTeamAppearance();
        return false;
    }

    public void StartTeamAppearance()
    {
        EnterTeamAppearance();
        if (KyBattleController.IsHost()) KyNetworkController.SendPshGameTeamAppearance(new PshGameTeamAppearance());
    }

    public void OnPshGameTeamAppearanceCallback(PshGameTeamAppearance aPacket)
    {
        // A packet that arrives after the start must not raise the appearance flag again or set
        // the header state back to BEFORE_BATTLE.
        if (m_syncGame is not { isStarted: true }) EnterTeamAppearance();
    }

    /// <param name="aStage">none for a player-made stage</param>
    public IEnumerator StateGetCameraAnimationBlue(KyMasterDataArenaStageInfoRecord? aStage, KyBattleHeroControl? aTopHero,
        Action<AnimationClip?> aCallback) =>
        LoadClip(aTopHero == null ? null : aStage?.CameraAnimationNameBlue ?? CustomStageClip("Blue_03", "Blue_00"), aCallback);

    /// <summary>
    /// Without a top hero nothing is loaded and the callback gets null. A missing stage record, or
    /// one without a clip name, falls back to the clip for player-made stages.
    /// </summary>
    public IEnumerator StateGetCameraAnimationRed(KyMasterDataArenaStageInfoRecord? aStage, KyBattleHeroControl? aTopHero,
        Action<AnimationClip?> aCallback) =>
        LoadClip(aTopHero == null ? null : aStage?.CameraAnimationNameRed ?? CustomStageClip("Red_03", "Red_00"), aCallback);

    public IEnumerator StateGetCameraAnimationEvent(KyMasterDataArenaStageInfoRecord? aStage, Action<AnimationClip?> aCallback) =>
        LoadClip(aStage?.CameraEventAnimationName ?? CustomStageClip("Blue_Event_03", "Blue_Event"), aCallback);

    /// <summary>Presents the own team, then the other. A client that comes late skips what the others have behind them.</summary>
    public IEnumerator StateGameStartTeamCamera(KyBattleHeroControl? aTeam1Hero, KyBattleHeroControl? aTeam2Hero,
        AnimationClip? aTeam1Clip, AnimationClip? aTeam2Clip, AnimationClip? aEventClip)
    {
        // The flags are checked afresh for either team, so a countdown that begins during the
        // first presentation skips the second, while the light is still adapted.
        yield return PlayTeamCamera(aTeam1Hero, aTeam1Clip, aEventClip);
        KyBattleController.AdaptBattleStartDirectionalLight(true);
        yield return PlayTeamCamera(aTeam2Hero, aTeam2Clip, aEventClip);
    }

    public void StartCountdown()
    {
        // A second call must not refill a running timer, which would lengthen the countdown.
        if (m_isCountdown || IsGameStarted) return;
        m_isCountdown = true;
        m_countDownTimer.countdown = TimeParam.param1;
    }

    public void OnPshGameCountdownCallback(PshGameCountdown aPacket)
    {
        if (m_syncGame is { isStarted: true }) return;                  // overtaken by the start
        // The host's value replaces the local one, so differences do not add up, and it starts the
        // countdown on a client that has not begun it.
        m_countDownTimer.countdown = aPacket.countdown;
        m_isCountdown = true;
    }

    /// <param name="dt">the frame's unscaled time</param>
    public void UpdateBattleStartCountDown(float dt)
    {
        // Host and clients both count, so the value moves on between packets. A client that
        // reaches 0 stays there until the start packet comes.
        m_countDownTimer.countdown = MathF.Max(m_countDownTimer.countdown - KyGameTimer.Game.deltaTime, 0);
        if (!KyBattleController.IsHost()) return;
        m_sendGameSyncTimer += dt;
        // float.Epsilon is the smallest positive float, so after the clamp above this holds at
        // exactly 0.
        if (m_countDownTimer.countdown < float.Epsilon)
        {
            _onPshGameStart();
            m_sendGameSyncTimer = 0;
        }
        else if (m_sendGameSyncTimer > CountdownInterval)
        {
            KyNetworkController.SendPshGameCountdown(m_countDownTimer);
            m_sendGameSyncTimer = 0;
        }
    }

    public void OnPshGameStartCallback(PshGameStart aPacket)
    {
        // Once isStarted is set, a repeated start packet does not notify the start again.
        if (m_syncGame is not { isStarted: true }) _onPshGameStart();
    }

    protected void _onPshGameStart()
    {
        m_countDownTimer.countdown = 0;
        m_isCountdown = false;
        m_isTeamAppearance = false;
        m_syncGame?.isStarted = true;
        KyNetworkController.SetHeaderPlayerState(HeaderPlayerState.IN_BATTLE);
        // Comes last, so that whatever reacts to the start finds the flags, the sync state and the
        // header already switched.
        KyBattleController.NotifyGameStart();
    }

    private static string CustomStageClip(string ofFive, string ofOthers) =>
        StartClips + (KyStageMakerUtility.Is5vs5StageMakerBattle() ? ofFive : ofOthers);

    private IEnumerator ReportReadyWhileWaiting()
    {
        var ready = new PshGameReady { userId = UserId };
        while (IsWaitingForPlayers)
        {
            // The host compares this clock with m_stageCameraEndTime, so it advances on frames
            // that send no packet too.
            m_stageCameraTimer += KyGameTimer.System.deltaTime;
            if (Time.UnscaledNow - m_LastSendReadyPacket > ReadyInterval)
            {
                KyNetworkController.SendPshGameReady(ready);
                m_LastSendReadyPacket = Time.UnscaledNow;
            }
            yield return null;
        }
    }

    private void EnterTeamAppearance()
    {
        m_isTeamAppearance = true;
        KyNetworkController.SetHeaderPlayerState(HeaderPlayerState.BEFORE_BATTLE);
    }

    private IEnumerator LoadClip(string? name, Action<AnimationClip?> receiver)
    {
        AnimationClip? clip = null;
        if (name is not null)
            yield return WaitFor(YbAssetBundleLoaderEx.LoadAssetAsObservable(name, useMemoryCache: true), asset =>
                clip = asset as AnimationClip);
        // The receiver is called in any case, with null when there was no name or the asset is no
        // AnimationClip; PlayTeamCamera accepts that.
        receiver(clip);
    }

    private IEnumerator PlayTeamCamera(KyBattleHeroControl? hero, AnimationClip? clip, AnimationClip? eventClip)
    {
        if (IsGameStarted || m_isCountdown || hero == null) yield break;
        m_isPlayTeamCameraBlue = GroupOf(hero) == (int)EGroupId.Blue;
        m_isPlayTeamCameraRed = !m_isPlayTeamCameraBlue;
        KyBattleController.SetPlayerTeamCamera(hero, clip, eventClip);
        // A clip of 4 s is waited on for 3.95 s, so the next step begins just before it runs out;
        // without a clip the team is shown for 3 s.
        yield return new WaitSeconds(clip == null ? TeamCameraWithoutClip : clip.Length - TeamCameraCutEarly);
    }
}
