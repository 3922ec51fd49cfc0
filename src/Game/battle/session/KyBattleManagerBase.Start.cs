/*
 * Takes an online battle from entering the room to the start of the countdown.
 * StateBattleFromLobby runs its steps as routines in a fixed order, hands one Opening through them
 * and stops after a step that ends with m_isExitBattle set. The host makes the rule itself, while
 * a client asks by packet and waits until OnResGameRuleCallback has filled m_gameRule. EnterRoom
 * starts the watch over the loading time, and CompleteLoading ends it by setting
 * m_isLoadingCompleted. Later steps rely on earlier ones: the rule names the stage, and the heroes
 * must exist before their camera clips are chosen.
 */
using System.Collections;
using battle;
using Network.WebSocket;
using static Vandrix.KyGameStatus;

namespace Vandrix;

/// <summary>The road of an online battle, from joining the relay to the countdown.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// Goes into the rule that the host makes; RuleId reads 0 as long as there is no rule.
    /// </summary>
    private const int OnlineRuleId = 1;
    /// <summary>
    /// In seconds, measured by the system timer in AskForRule.
    /// </summary>
    private const float RuleResendInterval = 1;

    public void StartBattleFromLobby(BattleRoom aRoom) => StartRoutine(StateBattleFromLobby(aRoom));

    public IEnumerator StateBattleFromLobby(BattleRoom aRoom)
    {
        EnterRoom(aRoom);
        // Both teams are searched by user id, and entries without a user are passed over.
        // EnterRoom has started the timeout watch by now, so a room that does not list the local
        // player ends in the load error.
        if (aRoom.team1.Concat(aRoom.team2).FirstOrDefault(player => player.user?.userId == UserId) is not { } own) yield break;

        var opening = new Opening(aRoom, own);
        Func<Opening, IEnumerator>[] steps =
            [JoinRelay, AgreeOnRule, LoadStageOf, CreateHeroes, LoadTeamClips, ReportReadiness, PresentTeams];
        foreach (Func<Opening, IEnumerator> step in steps)
        {
            yield return step(opening);
            // A step that gives up simply ends, so the flag has to be read here. Without this, a
            // client that left AgreeOnRule without a rule would go on to load a stage from null.
            if (m_isExitBattle) yield break;
        }
        BeginCountdown();
    }

    /// <summary>
    /// A request that comes before the host has both rule and state is dropped without an answer;
    /// the client's repeated requests in AskForRule make up for that.
    /// </summary>
    public void OnReqGameRuleCallback(int aClientId, ReqGameRule aPacket)
    {
        if (m_gameRule is null || m_syncGame is null || !IsServerHost) return;
        KyNetworkController.SendResGameRule(new ResGameRule { rule = m_gameRule, syncGame = m_syncGame }, aClientId);
    }

    public void OnResGameRuleCallback(ResGameRule aPacket)
    {
        if (aPacket.rule is null || aPacket.syncGame is null) return;
        // Once the state held here says that the game has started, the packet's state is ignored
        // and only a missing rule is taken from it.
        if (m_syncGame is { isStarted: true })
        {
            m_gameRule ??= aPacket.rule;            // who comes late may hear the running game's state first
            return;
        }
        // SetSyncGame puts the same object into m_pshSyncGame too, which a plain assignment to
        // m_syncGame would leave behind. Setting the rule is what ends the wait in AskForRule.
        SetSyncGame(aPacket.syncGame);
        m_gameRule = aPacket.rule;
    }

    /// <summary>None in rooms without rules of their own.</summary>
    protected static CustomRule? _getCustomRule()
    {
        // The kinds are asked in turn and the first that applies wins: custom, then event, then
        // compe.
        if (!KyGameStatus.IsValid) return null;
        if (KyBattleController.IsCustomBattle) return KyGameStatus.Instance.customRule;
        if (KyBattleController.IsEventBattle) return KyGameStatus.Instance.eventRule;
        return KyBattleController.IsCompeBattle ? KyGameStatus.Instance.compeRule : null;
    }

    /// <summary>
    /// Runs on host and clients alike and reads each one's own KyGameStatus, not the rule that the
    /// host has sent.
    /// </summary>
    protected void ApplyCustomRule()
    {
        if (_getCustomRule() is { } rule) ApplyRule(rule);
    }

    /// <summary>
    /// A value of 0 or less leaves the present setting alone. With gameSpeed 0 and landCaptureRatio
    /// 2, the speed stays as it was and the ratio becomes 2.
    /// </summary>
    protected void ApplyRule(CustomRule rule)
    {
        if (rule.gameSpeed > 0) KyBattleTimeScaleManager.SetCustomRuleSpeedRatio(rule.gameSpeed);
        if (rule.landCaptureRatio > 0) m_landCaptureRatio = rule.landCaptureRatio;
        if (rule.timeAfterConquered > 0) m_timeAfterConquered = rule.timeAfterConquered;
    }

    private void EnterRoom(BattleRoom room)
    {
        KyMatchingProgress.AddProgress();
        // Off while loading; CompleteLoading turns it on once the battle can be played.
        KySave.SaveSuspendBattleAndLost(false);
        KySave.SaveSuspendBattleType(room.battleType);
        // Must be set before the watch starts: with 0 here, the time since the program began would
        // count as loading time.
        m_loadingStartTime = Time.UnscaledNow;
        StartRoutine(StateCheckLoadTimeOut());
        m_BattleId = room.battleId;
        // IsServerHost compares this id with the local user's, so the steps that treat host and
        // clients differently need it set first.
        m_RoomHostId = room.hostId;
        m_playMode = structure.PlayMode.PLAY_MODE_VERSUS;
    }

    private IEnumerator JoinRelay(Opening opening)
    {
        BattleRoom room = opening.Room;
        KyMatchingProgress.AddProgress();
        // The host alone passes the computer players on; a client passes null.
        List<structure.Player>? bots = IsServerHost ? opening.Players.FindAll(static player => player.isBot) : null;
        bool isAnswered = false;
        yield return KyNetworkController.BeginBattle(
            opening.Own, m_BattleId, m_RoomHostId, room.serverId, room.port, room.battleType, bots, answer =>
            {
                isAnswered = true;
                // The watch then shows the load error at its next look outside stage loading,
                // without waiting for the time to run out.
                if (answer.result == ResJoinGame.ResultType.ALREADY_START_BATTLE) m_isTryJoinAfterBattleStart = true;
                // Kept for CompleteLoading, which does the relogin only after loading has been
                // marked as complete.
                if (answer.result == ResJoinGame.ResultType.ALT_FIRST_LOGIN) opening.NeedsRelogin = true;
            });
        while (!isAnswered) yield return null;

        KyMatchingProgress.AddProgress();
        foreach (structure.Player player in opening.Players)
            if (player != opening.Own && !player.isBot) KyNetworkController.RegistRealPlayer(player);
    }

    private IEnumerator AgreeOnRule(Opening opening)
    {
        yield return WaitForSystems();
        KyMatchingProgress.AddProgress();
        InitMasterDataParam();
        InitPlayerSyncParam();

        // Returns with a rule, or because this client has become the host, or because the battle
        // is being left. The next line deals with the last case.
        if (IsServerClient) yield return AskForRule();
        if (m_isExitBattle) yield break;
        // The wait starts afresh, so time spent on agreeing is not taken from loading. With a wait
        // of 60 seconds and 40 used up so far, the stage and heroes still get 60, not 20.
        m_loadingStartTime = Time.UnscaledNow;
        KyMatchingProgress.AddProgress();
        // Asked again after the wait instead of in an else branch, so that a client that became
        // the host meanwhile makes the rule that nobody else will send.
        if (IsServerHost) MakeRule(opening.Room);
        ApplyCustomRule();
    }

    /// <summary>Until the rule has come, or this client has become the host.</summary>
    protected IEnumerator AskForRule()
    {
        var request = new ReqGameRule();
        KyNetworkController.SendReqGameRule(request);
        for (float waited = 0; m_gameRule is null && IsServerClient && !m_isExitBattle;)
        {
            yield return null;
            waited += KyGameTimer.System.deltaTime;
            // Sends again in the first frame beyond the interval. With frames of 0.25 seconds, the
            // fourth brings waited to 1 and is passed over; the fifth brings it to 1.25 and sends.
            if (waited <= RuleResendInterval) continue;
            KyNetworkController.SendReqGameRule(request);
            waited = 0;
        }
    }

    private void MakeRule(BattleRoom room)
    {
        // A rule's own battle time counts only above 0; otherwise the table's value is used. The
        // same number becomes the rule's length and the seconds left at the start, so 120 makes
        // GameTimer begin at 120.
        float time = _getCustomRule() is { battleTime: > 0 } custom ? custom.battleTime : TimeParam.param2;
        SetSyncGame(new structure.SyncGame { time = time });
        m_gameRule = new structure.GameRule { time = time, stageId = room.stageId, bgmId = room.bgmId, ruleId = OnlineRuleId };
    }

    private IEnumerator LoadStageOf(Opening opening)
    {
        // Pairs of hero and costume, each handed over once: two players with hero 5 in costume 0
        // give one pair, and costume 1 of that hero gives another. A player without hero info
        // gives (0, 0).
        IEnumerable<(int, int)> heroes =
            opening.Players.Select(static player => (player.heroInfo?.heroId ?? 0, player.heroInfo?.costumeNo ?? 0));
        // The rule is present here: AgreeOnRule ends without one only when the battle is being
        // left, and then this step is not reached.
        return StateSetupStage(m_gameRule!, [.. heroes.Distinct()]);
    }

    private IEnumerator CreateHeroes(Opening opening)
    {
        ReleaseUnused();
        KyMatchingProgress.AddProgress();
        m_stageCameraTimer = 0;
        // The own hero comes first because its group decides the stage camera. If it cannot be
        // created, the other heroes are not tried, and the count below stays short.
        yield return CreateOwnHero(opening.Own);
        if (m_player != null)
        {
            KyMatchingProgress.AddProgress();
            KyBattleController.SetStageCamera(GroupOf(m_player));
            yield return StateCreatePlayers(UserId, opening.Room.team1);
            KyMatchingProgress.AddProgress();
            yield return StateCreatePlayers(UserId, opening.Room.team2);
        }

        // With a hero missing, loading never completes: the watchdog ends the battle.
        while (m_allPlayerList.Count < opening.Players.Count && !m_isExitBattle) yield return null;
    }

    private IEnumerator LoadTeamClips(Opening opening)
    {
        KyMatchingProgress.AddProgress();
        ReleaseUnused();
        opening.First.Hero = TopHeroOf(opening.Room.team1);
        opening.Second.Hero = TopHeroOf(opening.Room.team2);
        KyMasterDataArenaStageInfoRecord? stage = KyMasterDataArenaStageInfo.GetById(m_gameRule!.stageId);
        // The callbacks write into First and Second by name, so the teams may change places only
        // after the clips have come. Blue belongs to team1 and red to team2, and swapping the
        // whole pairs keeps each clip with its hero.
        yield return StateGetCameraAnimationBlue(stage, opening.First.Hero, clip => opening.First.Clip = clip);
        KyMatchingProgress.AddProgress();
        yield return StateGetCameraAnimationRed(stage, opening.Second.Hero, clip => opening.Second.Clip = clip);
        KyMatchingProgress.AddProgress();
        yield return StateGetCameraAnimationEvent(stage, clip => opening.EventClip = clip);
        KyMatchingProgress.AddProgress();

        // The own team is presented first.
        if (opening.First.Hero == null || GroupOf(opening.First.Hero) != GroupOf(m_player!))
            (opening.First, opening.Second) = (opening.Second, opening.First);
    }

    /// <summary>
    /// Looks at the first entry only. An empty team, or a first entry without a user, gives null
    /// even if others follow.
    /// </summary>
    protected KyBattleHeroControl? TopHeroOf(List<structure.Player> team) =>
        team is [{ user: { } user }, ..] ? GetPlayerHero(user.userId) : null;

    private IEnumerator ReportReadiness(Opening opening)
    {
        CompleteLoading(opening.NeedsRelogin);
        // With nobody to wait for, the picture stays covered and the teams are presented at once.
        // Otherwise it is opened for the wait and closed again, so that PresentTeams starts from a
        // covered picture either way.
        if (!IsWaitingForPlayers) yield break;

        KySceneManager scenes = KySceneManager.Instance;
        scenes.PlayOpenTransition(ignoreTimeScale: false);
        while (!scenes.IsOpened()) yield return null;
        yield return ReportReadyWhileWaiting();
        if (m_isExitBattle) yield break;
        scenes.PlayCloseTransition();
        while (!scenes.IsClosed()) yield return null;
    }

    private void CompleteLoading(bool needsRelogin)
    {
        SortOtherPlayers();
        SetGraphicLevel(KyConfigParam.QualityLevel);
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.LoadingOnSceneChange(false);
        HideMiniGame();
        KyMatchingProgress.SetVisible(false);
        KyBattleGuiAdvice.StopLoadingTips();

        // Ends the timeout watch and lets relay messages count. It has to precede the header state
        // below, because IsGameStarted is false without it, and someone joining a running battle
        // would be reported as WAIT_START.
        m_isLoadingCompleted = true;
        KyNetworkController.EnableCountUserHeartbeat();
        KyNetworkController.SetHeaderPlayerState(
            IsGameStarted ? structure.HeaderPlayerState.IN_BATTLE : structure.HeaderPlayerState.WAIT_START);
        if (needsRelogin)
        {
            KyNetworkController.OnPrepareRelogin();
            OnRelogin(m_RoomHostId);
        }
        KySave.SaveSuspendBattleAndLost(true);
        if (KyConfigParam.IsVibrateOnBattleStart) KyCommonPlugin.VibrateOnBattleStart();
    }

    /// <summary>
    /// Not an iterator: the calls up to the return run as soon as the step is called, and the
    /// caller then waits for the camera routine that is returned.
    /// </summary>
    private IEnumerator PresentTeams(Opening opening)
    {
        KyBattleGuiStageAndSong.SetIsShow(false);
        KyBattleController.AdatpFogDensityStart();
        KyBattleController.AdaptBattleStartDirectionalLight(false);
        KyBattleGuiPlayerNameManager.StartVisible();
        WatchForRefusal();
        KyCameraFader.SetStateOut();
        KySceneManager.Instance.SetStateOpened();
        KyBattleController.NotifyGameCamera();
        return StateGameStartTeamCamera(opening.First.Hero, opening.Second.Hero, opening.First.Clip, opening.Second.Clip, opening.EventClip);
    }

    /// <summary>
    /// Passes 0 when the table has no such row.
    /// </summary>
    private static void WatchForRefusal() =>
        KyNetworkController.EnableRefusalHostCheck(KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_HOST_REFUSAL_TIME)?.param1 ?? 0);

    /// <summary>
    /// The picture is blacked out before the camera moves from the teams to the player and opened
    /// only afterwards, so the jump is not seen.
    /// </summary>
    private void BeginCountdown()
    {
        ReleaseUnused();
        KyBattleController.RevertDirectionalLightDefault();
        KyCameraFader.Invisible();
        KySceneManager.Instance.SetStateBlackOut();
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        StartCountdown();
        KyBattleGuiController.AnnounceGroup();
        KyBattleGuiGameCallManager.CallStart();
    }

    /// <summary>What the steps of the start hand on to each other.</summary>
    private sealed class Opening(BattleRoom room, structure.Player own)
    {
        public readonly BattleRoom Room = room;
        /// <summary>
        /// An entry of the room's own lists, which lets JoinRelay leave it out by comparison.
        /// </summary>
        public readonly structure.Player Own = own;
        /// <summary>
        /// A list of its own, team1 before team2, made once. CreateHeroes waits for as many heroes
        /// as it holds, computer players included.
        /// </summary>
        public readonly List<structure.Player> Players = [.. room.team1, .. room.team2];
        public bool NeedsRelogin;

        /// <summary>The teams in the order of their appearance.</summary>
        public (KyBattleHeroControl? Hero, AnimationClip? Clip) First, Second;
        public AnimationClip? EventClip;
    }
}
