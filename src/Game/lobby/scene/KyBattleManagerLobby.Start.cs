using System.Collections;
using common;
using lobbymessage;
using Network.WebSocket;
using static Vandrix.vdx_Param_All_ID;

namespace Vandrix;

// From the covered picture to the own hero in the lounge, and on to everybody else's.
public sealed partial class KyBattleManagerLobby
{
    private const float LongestStart = 120, SecondsBeforeOthers = 2;
    private const string HighRankKey = "LOBBY_LOGIN_HIGH_RANK_PLAYER";

    /// <param name="aHeroList">not used: the lounge has music of its own</param>
    public override IEnumerator StateSetupStage(structure.GameRule aRule, List<(int HeroId, int CostumeNo)>? aHeroList)
    {
        yield return WaitForSystems();
        m_bgmRecordLink = KyMasterDataSoundBgm.GetById(aRule.bgmId);
        yield return WaitFor(KyBattleController.LoadCommonEffect());
        KyBattleController.LoadStage(aRule.stageId);
        while (!KyBattleController.IsReadyStage()) yield return null;
        KyBattleController.DisableLiveArea();
        if (m_bgmRecordLink is { } tune) KyAudioManager.PlayBgm(tune.bgm_file);
        KyBattleController.AdatpFogDensityStart();
        KyBattleController.AdaptDirectionalLightRotationDefault();
    }

    /// <summary>Whatever it is that does not come, the player does not wait for it behind the covered picture for ever.</summary>
    private IEnumerator StateLimitStart()
    {
        float end = Time.UnscaledNow + LongestStart;
        while (!m_isLoadingCompleted && Time.UnscaledNow < end) yield return null;
        if (!m_isLoadingCompleted) ShowLoadError();
    }

    private IEnumerator StateStartLobby(KyGameStatus.LobbyRoom room)
    {
        yield return WaitForSystems();
        KyLobbyNetworkUtility.ResumeNetwork();
        ListenToStatuses();
        ObservableLobbySocket.NotifySync().Subscribe(_onNotifySync).BindTo(this);

        ResJoinChatRoom? answer = null;
        bool isFromBattle = KySceneManager.Instance.GetPrevSceneName() == KySceneNameDefine.Game;
        yield return StateJoinRoom(room, isSkipReserve: !isFromBattle, joined => answer = joined);
        if (answer!.memberList.Find(member => member.userId == UserId) is not { } own)
        {
            m_isExitBattle = true;
            ShowError(TEXT_ID_LOBBY.TX_LOBBY_ERROR_PLAYER_NOT_FOUND);
            yield break;
        }
        m_myLobbyPlayer = own;
        NoteRoom(room, answer);
        InitParam();
        InitPlayerSyncParam();
        ShowLoadingMark(true);
        KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.SetExistsMemberInfo(answer.memberList);
        SetSyncGame(new structure.SyncGame());
        yield return StateSetupStage(new structure.GameRule { stageId = m_stageInfo!.stageId, bgmId = m_stageInfo.bgmId }, null);

        yield return CreateHero(own, EUserType.Owner, hero => m_player = hero, null);
        if (m_player == null) ShowLoadError();
        if (m_isExitBattle) yield break;
        ShowOwnHero((KyLobbyHeroControl)m_player!, answer);

        KyLobbyNetworkController.InitSendPacketCount(answer.packetId, answer.guaranteePacketId);
        yield return KyLobbyNetworkController.Begin($"{room.roomId}", answer.udpHostUserId, UserId, KyGameStatus.Instance.LobbyServerId);
        yield return _sendUdpReqJoinChatRoom(UserId);
        if (!m_isReturnedUdpJoinChatRoom || m_isExitBattle) yield break;
        OpenPicture();

        yield return new WaitSeconds(SecondsBeforeOthers);
        yield return StateCreatePlayers(answer.memberList);
        KyLobbyMain.Instance.IsReadyLobbySystem = true;
        this.EveryFrame().Subscribe(_ => WelcomeNewcomers()).BindTo(this);
    }

    /// <summary>
    /// Whoever asks for the room again gets its present state. A failure shows its own dialog, and the wait ends with the scene.
    /// </summary>
    private IEnumerator StateJoinRoom(KyGameStatus.LobbyRoom room, bool isSkipReserve, Action<ResJoinChatRoom> take)
    {
        bool isJoined = false;
        KyLobbyUtility.ReserveAndJoinChatRoom(room.roomId, KyGameStatus.Instance.LobbyServerId, room.password ?? "", isSkipReserve)
            .Subscribe(answer =>
            {
                take(answer);
                isJoined = true;
            }).BindTo(this);
        while (!isJoined) yield return null;
    }

    private void NoteRoom(KyGameStatus.LobbyRoom room, ResJoinChatRoom answer)
    {
        room.roomName = answer.roomName;
        room.hostUserId = answer.hostUserId;
        room.password = answer.password;
        m_stageInfo = answer.stageInfo ?? new StageInfo();
    }

    private void InitParam()
    {
        KyLobbyParam param = KyLobbyParam.Instance;
        KyBattleParam.Instance.RESTRICTED_PARAM = KyMasterDataAll.GetById(HR_RESTRICTED_PARAM) is { } limit
            ? new Vector3(limit.param2, limit.param1, limit.param3)
            : new Vector3(float.MaxValue, float.MinValue, float.MaxValue);
        KyLobbyNetworkController.SetPacketResendTimesLimit((int)(KyMasterDataAll.GetById(PACKET_RESEND_TIMES_LIMIT)?.param1 ?? 0));
        if (KyMasterDataAll.GetById(LOBBY_FALLING_HEIGHT) is { } height)
            (param.FALLING_HEIGHT, param.RESPAWN_HEIGHT) = (height.param1, height.param2);
        if (KyMasterDataAll.GetById(LOBBY_MEMBER_CAPACITY) is { } capacity) param.ROOM_MEMBER_CAPACITY = (int)capacity.param1;
        param.MAX_DISPLAY_HERO = KyMasterDataAll.GetById(LOBBY_HERO_DISPLAY_LIMIT) is { } display
            && display.param1 > SystemInfo.SystemMemorySize
            ? (int)display.param2
            : param.ROOM_MEMBER_CAPACITY;
        if (KyMasterDataAll.GetById(LOBBY_NOTIFY_RANKING_ORDER) is { } ranks) param.NOTIFY_RANKING_ORDER = (int)ranks.param1;
        if (KyMasterDataAll.GetById(LOBBY_MOVABLE_OBJECT_PARAM) is not { } things) return;
        param.MOVABLE_OBJECT_WARP_DISTANCE = things.param1;
        param.MOVABLE_OBJECT_AUTO_RESPAWN_SECOND = things.param2;
        param.MOVABLE_OBJECT_NOT_AUTO_RESPAWN_DISTANCE = things.param3;
    }

    private void ShowOwnHero(KyLobbyHeroControl own, ResJoinChatRoom answer)
    {
        TakeOwnHero(own);
        KyBattleController.SetStageCamera(GroupOf(own));
        SetUpPeacefulStage();
        KyLobbyGuiPlayerNameManager.StartVisible();

        KyLobbyMain.Instance.Init(own);
        if (!KyLobbyGuiController.IsValid) return;
        KyLobbyGuiChatLog log = KyLobbyGuiController.Instance.ChatLog;
        log.SetChatMessage(answer.recentChatList);
        LobbyPlayer player = m_myLobbyPlayer!;
        if (IsFamous(player))
        {
            log.AddSystemMessage(string.Format(
                KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_LOGIN_HIGH_RANK_PLAYER), player.currentSeasonRank, own.BattlePlayer.GetName()));
        }
    }

    private void OpenPicture()
    {
        OpenPeacefulStage();
        KyLobbyNetworkController.EnableCountUserHeartbeat();
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.IN_BATTLE);
    }

    private static bool IsFamous(LobbyPlayer player) =>
        player.currentSeasonRank > 0 && player.currentSeasonRank <= KyLobbyParam.Instance.NOTIFY_RANKING_ORDER;

    /// <summary>The start cannot go on, or takes too long: the player is told, and led home.</summary>
    public override void ShowLoadError()
    {
        if (m_isExitBattle) return;
        m_isExitBattle = true;
        KyLobbyUtility.ShowErrorDialogAndReloadMainScene();
    }

    private static void ShowError(TEXT_ID_LOBBY text) =>
        KyLobbyUtility.ShowErrorDialogAndReloadMainScene(null, KyMasterDataText.GetText(text));
}
