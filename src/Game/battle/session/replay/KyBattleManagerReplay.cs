/*
 * Runs a battle that the client only watches, whether live or recorded. _onStart binds the network
 * callbacks and picks the spectating or the replay routine from KyGameStatus; OpenBattle then
 * creates the heroes, fills the watcher's controls, plays the entrance and waits for the
 * countdown. Meanwhile _onUpdate drives the clock and watches for a lost connection or records
 * that run out. Routines and updates share m_isExitBattle, which each long step checks after
 * waiting, and m_syncGame, which tells whether the battle has started or ended.
 */
using System.Collections;
using Main.CacheData;
using Network.WebSocket;
using static Vandrix.KyGameStatus;
using Team = System.Collections.Generic.List<structure.Player>;

namespace Vandrix;

/// <summary>A battle that is watched: recorded, or while it runs. Every hero follows datagrams, and this client says nothing.</summary>
public partial class KyBattleManagerReplay : KyBattleManagerBase
{
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red;
    private const int LargestTeam = 5, WatchedAiLevel = 1;
    private const float SettleTime = 1;

    /// <summary>The watcher's settings have been saved after the end.</summary>
    private bool m_bSaveSetting;

    /// <summary>One after the other, all but the owner's.</summary>
    public IEnumerator StateCreateHeroes(int aOwnerUserId, Team aPlayers)
    {
        foreach (structure.Player player in aPlayers)
        {
            // The owner's hero already exists, made first by CreateAllHeroes. Once the battle is
            // being left, the rest of the list is passed over without creating anything.
            if (player.user?.userId == aOwnerUserId || m_isExitBattle) continue;
            // Level 0 counts as none given and becomes 1.
            yield return CreateHero(player, EUserType.Other, "", player.cpuLevel == 0 ? WatchedAiLevel : player.cpuLevel, AddRemotePlayer);
        }
    }

    /// <summary>The stage is shown until the teams appear, and then the watched one first.</summary>
    public IEnumerator StateShowProductionCamera(int aGroupId, Team teamBlue, Team teamRed)
    {
        KyBattleController.SetStageCamera(aGroupId);
        var entrance = new SequenceContext();
        yield return PrepareSequenceRoutine(teamBlue, teamRed, entrance);
        // Blue is prepared as the first team. If the watched group is red, or blue has no top
        // hero, the two change places. The null test must stay in front, since GroupOf is asked
        // about that hero.
        if (entrance.Team1TopHeroControl == null || GroupOf(entrance.Team1TopHeroControl) != aGroupId) entrance.SwapTeams();

        ShowLoadingMark(false);
        HideMiniGame();
        m_isLoadingCompleted = true;
        // The battle may have begun while heroes and clips were loading; what was missed is then
        // caught up before the entrance.
        if (IsGameStarted) BeginCatchingUp();
        yield return new WaitSeconds(SettleTime);
        yield return ShowStageWhileWaiting();

        RevealStage();
        KyCameraFader.SetStateOut();
        KySceneManager.Instance.SetStateOpened();
        KyBattleController.NotifyGameCamera();
        yield return StateGameStartTeamCamera(entrance.Team1TopHeroControl, entrance.Team2TopHeroControl,
            entrance.Team1CameraAnimationClip, entrance.Team2CameraAnimationClip, entrance.EventAnimationClip);
        KyBattleController.RevertDirectionalLightDefault();
        KyCameraFader.Invisible();
        KySceneManager.Instance.SetStateBlackOut();
    }

    /// <summary>Finds each team's first hero, and loads the clips of their entrance.</summary>
    public IEnumerator PrepareSequenceRoutine(Team teamBlue, Team teamRed, SequenceContext context)
    {
        // Needs m_gameRule, which is set before the heroes are created. A top hero or the stage
        // row may be null here, and the clips come back through callbacks because routines return
        // no value.
        context.Team1TopHeroControl = TopHeroOf(teamBlue);
        context.Team2TopHeroControl = TopHeroOf(teamRed);
        KyMasterDataArenaStageInfoRecord? stage = KyMasterDataArenaStageInfo.GetById(m_gameRule!.stageId);
        yield return StateGetCameraAnimationBlue(stage, context.Team1TopHeroControl, clip => context.Team1CameraAnimationClip = clip);
        yield return StateGetCameraAnimationRed(stage, context.Team2TopHeroControl, clip => context.Team2CameraAnimationClip = clip);
        yield return StateGetCameraAnimationEvent(stage, clip => context.EventAnimationClip = clip);
    }

    /// <summary>
    /// Also ends when the game has already started, because a countdown that has passed would
    /// otherwise be waited for without end.
    /// </summary>
    public IEnumerator StartGameStartCallRoutine()
    {
        while (!m_isCountdown && !IsGameStarted) yield return null;
        KyBattleGuiController.AnnounceGroup();
    }

    /// <summary>Fills the watcher's controls, and chooses whom they follow first.</summary>
    public void RegisterPlayersToReplayUI()
    {
        if (!KyBattleGuiBattleWatch.IsValid) return;
        int size = KyStageMakerUtility.Is5vs5StageMakerBattle() ? LargestTeam : KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM;
        KyBattleGuiBattleWatch.SetMaxTeamMembers(size);
        KyBattleGuiBattleWatchPanel.SetMaxTeamMembers(size);

        // Sorted by playerIndex, so slots follow the players' numbering and not the order in which
        // heroes were created.
        List<KyBattlePlayer> players = [.. KyBattlePlayerManager.Players.OrderBy(static player => player.m_playerInfoLink!.playerIndex)];
        KyBattleGuiBattleWatchPanel panel = KyBattleGuiBattleWatchPanel.Instance;
        Seat(Blue, KyBattleGuiBattleWatch.BlueTeamInfoList, panel.BlueTeamPlayerInfos);
        Seat(Red, KyBattleGuiBattleWatch.RedTeamInfoList, panel.RedTeamPlayerInfos);

        KyBattlePlayer? first = FirstWatchedOf(players);
        // With nobody to follow, group 0 and place 1 are chosen; places within a group count from
        // 1.
        KyBattleGuiBattleWatch.SelectInitialPlayer(first?.m_groupId ?? 0, first is null ? 1 : first.GroupIndex);
        KyBattleGuiBattleWatch.SetCameraAutoSwitchParam();

        void Seat(int group, KyBattleGuiBattleWatchHeroInfo[] icons, KyBattleGuiReplayPlayerInfo[] cards)
        {
            List<KyBattlePlayer> team = players.FindAll(player => player.IsGroupId(group));
            for (int slot = 0; slot < size; slot++)
            {
                // Empty places are set to null explicitly. A team of 3 with a size of 5 fills
                // slots 0 to 2 and clears 3 and 4. Both arrays need at least as many entries as
                // the size.
                icons[slot].SetPlayer(team.ElementAtOrDefault(slot));
                cards[slot].SetPlayer(team.ElementAtOrDefault(slot));
            }
        }
    }

    public void UpdateBattle(float dt)
    {
        // Without a synced game there is no phase to run. After that exactly one phase runs per
        // frame: countdown, running clock, or saving the settings once after the end.
        if (m_syncGame is null || KyBattleController.IsGameLost) return;
        if (!m_syncGame.isStarted)
        {
            if (CheckBattleStartCountDown()) UpdateBattleStartCountDown(dt);
        }
        else if (!m_syncGame.isEnded) UpdateBattleSync(dt);
        else if (!m_bSaveSetting)
        {
            m_bSaveSetting = true;
            KyBattleGuiBattleWatch.SaveBattleWatchSetting();
        }
    }

    /// <summary>The clock runs on between the host's words about it.</summary>
    public void UpdateBattleSync(float dt)
    {
        m_isResultCutting = false;
        // Counts real time even while the battle is frozen, so it must stay above the return.
        m_sendGameSyncTimer += dt;
        if (KyBattleTimeScaleManager.IsFreezeTime()) return;
        float speed = KyBattleController.IsEnableTimeAfterConquered() ? m_timeAfterConquered : 1;
        // Uses the game's own delta and not dt, which _onUpdate passes unscaled. With 0.01 left
        // and a step of 0.016 the clock stops at 0 and does not turn negative.
        m_syncGame!.time = MathF.Max(0, m_syncGame.time - KyGameTimer.Game.deltaTime * speed);
    }

    protected override void _onStart()
    {
        KySceneManager.Instance.SetStateBlackOut();
        // Bound before a start routine runs, so that no message that it causes can arrive unheard.
        Bind();
        KyGameStatus status = KyGameStatus.Instance;
        bool isSpectate = KyBattleManagerSwitcher.IsSpectateBattle;
        KyConfigMenueWindow.RegistOnExitCallback(() =>
            KyBattleUtility.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.Main, isReturnLobby: isSpectate));
        // Each way needs its own data in KyGameStatus, a room or a replay. If the matching one is
        // absent, the load error is shown.
        if (isSpectate && status.battleRoom is { } room) StartBattleAudience(room);
        else if (!isSpectate && status.replayGame is { } replay) StartReplayBattle(replay);
        else ShowLoadError();
    }

    protected override void _onUpdate()
    {
        UpdateBattle(KyGameTimer.Game.unscaledDeltaTime);
        // Read after UpdateBattle, which may clear m_isResultCutting in this same frame. Once the
        // end has been received, running out of records is normal and no longer an error.
        if (m_isExitBattle || m_isResultCutting || m_isReceivedGameEnd) return;
        if (KyNetworkController.IsOnline()) WatchConnection();
        else if (KyNetworkController.IsReplayUsedUp()) ShowInvalidReplay();          // it was cut short
    }

    protected override void _onDestroy()
    {
        base._onDestroy();
        // The callbacks are static and outlive this manager, so they would go on calling into a
        // destroyed one.
        Unbind();
        KyNetworkController.Reset();
    }

    protected static void RevealStage()
    {
        KyBattleGuiStageAndSong.SetIsShow(false);
        KyBattleController.AdatpFogDensityStart();
        KyBattleController.AdaptBattleStartDirectionalLight(false);
        KyBattleGuiPlayerNameManager.StartVisible();
    }

    /// <summary>The owner's hero is that from whose side the stage and its map are seen; nobody steers it.</summary>
    protected IEnumerator CreateAllHeroes(Lineup lineup)
    {
        // Comes first and goes into m_allPlayerList directly; the two calls below skip this user
        // id, so the owner is not made twice.
        yield return CreateHero(lineup.Owner, EUserType.Owner, m_allPlayerList.Add);
        yield return StateCreateHeroes(lineup.Owner.user!.userId, lineup.Blue);
        yield return StateCreateHeroes(lineup.Owner.user.userId, lineup.Red);
        // Sorting and the watcher's controls need the complete set of heroes, which a start that
        // was left does not have.
        if (m_isExitBattle) yield break;
        SortOtherPlayers();
        KyBattleGuiAdvice.StopLoadingTips();
        RegisterPlayersToReplayUI();
        SetGraphicLevel(KyConfigParam.QualityLevel);
    }

    private static KyBattlePlayer? FirstWatchedOf(List<KyBattlePlayer> players)
    {
        KyGameStatus status = KyGameStatus.Instance;
        // Under the spectating restriction the first player who may be watched wins over the
        // viewer's own wishes.
        if (IsRestrictionSpetate() && players.Find(static player => player.MayBeWatched) is { } allowed) return allowed;
        int wished = status.compeRoom is { } room ? ObservableUserData.CompeWatchInfo.GetValueOrDefault(room.roomId)?.UserId ?? 0 : 0;
        // Takes the viewer's own player or the one wished for in this competition room; if both
        // are present, the later in the list wins. A wish of 0 means none and must not match an
        // id. Null leaves the choice to the caller.
        return players.FindLast(player => player.m_id == status.userId || (wished != 0 && player.m_id == wished));
    }

    /// <summary>Runs a start routine behind the loading mark, which must not outlast one that fails.</summary>
    private static IEnumerator BehindLoadingMark(IEnumerator start)
    {
        if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.LoadingOnSceneChange(false);
        ShowLoadingMark(true);
        yield return start;
        // A successful start has hidden the mark long before, in StateShowProductionCamera. This
        // call serves the starts that end early.
        ShowLoadingMark(false);
    }

    /// <summary>From the loaded stage to the countdown.</summary>
    private IEnumerator OpenBattle(Lineup lineup)
    {
        yield return CreateAllHeroes(lineup);
        if (m_isExitBattle) yield break;
        KyBattleController.EnableLiveArea();
        ReleaseUnused();
        yield return StateShowProductionCamera(lineup.Owner.groupId, lineup.Blue, lineup.Red);
        KyBattleGuiBattleWatch.SetCurrentCameraMode(true);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: true);
        yield return StartGameStartCallRoutine();
    }

    private IEnumerator ShowStageWhileWaiting()
    {
        m_stageCameraTimer = 0;
        // With everybody there, the screen stays closed and the entrance follows at once.
        if (!IsWaitingForPlayers) yield break;
        KySceneManager scenes = KySceneManager.Instance;
        scenes.PlayOpenTransition(ignoreTimeScale: true);
        while (!scenes.IsOpened()) yield return null;
        for (; IsWaitingForPlayers; m_stageCameraTimer += KyGameTimer.System.deltaTime) yield return null;
        // The screen must be closed again before returning, since the caller goes on to set up the
        // entrance behind it.
        scenes.PlayCloseTransition();
        while (!scenes.IsClosed()) yield return null;
    }

    /// <summary>Both teams, and the player whose hero is made first.</summary>
    protected sealed record Lineup(Team Blue, Team Red, structure.Player Owner)
    {
        public IEnumerable<structure.Player> All => Blue.Concat(Red);

        /// <summary>
        /// Each pair of hero and costume is listed once, so four players of whom two share both
        /// give three entries. The same hero in another costume stays separate, and a player
        /// without heroInfo counts as 0 and 0.
        /// </summary>
        public List<(int HeroId, int CostumeNo)> Heroes =>
            [.. All.Select(static player => (player.heroInfo?.heroId ?? 0, player.heroInfo?.costumeNo ?? 0)).Distinct()];
    }

    /// <summary>What the teams' entrance needs. The first team is the one that appears first.</summary>
    public sealed class SequenceContext
    {
        public KyBattleHeroControl? Team1TopHeroControl, Team2TopHeroControl;
        public AnimationClip? Team1CameraAnimationClip, Team2CameraAnimationClip, EventAnimationClip;

        /// <summary>
        /// Hero and camera clip move together so that each team keeps its own. The event clip
        /// belongs to neither team and stays.
        /// </summary>
        public void SwapTeams()
        {
            (Team1TopHeroControl, Team2TopHeroControl) = (Team2TopHeroControl, Team1TopHeroControl);
            (Team1CameraAnimationClip, Team2CameraAnimationClip) = (Team2CameraAnimationClip, Team1CameraAnimationClip);
        }
    }
}
