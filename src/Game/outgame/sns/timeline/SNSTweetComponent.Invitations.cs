using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Competition;
using Main.Sns.Highlight;
using Main.Sns.Lounge;
using Network.WebSocket;

namespace Main.Sns.Follow;

// Rows that lead into a room or to a stage.
public sealed partial class SNSTweetComponent
{
    private const int RankMatchRoom = 0;

    /// <summary>What the row's button does.</summary>
    private Action? m_action;

    /// <summary>Into the arena's room that the row invites to.</summary>
    public void MoveToArenaRoom()
    {
        BattleRoomItem room = Item.m_BattleRoom!;
        RankMatchMode mode = room.arenaType == RankMatchRoom ? RankMatchMode.NORMAL : RankMatchMode.ENJOY;
        MainUtility.MoveToArenaRoom(BattleViewMode.ARENA, isRoomHost: false, room.roomId, room.arenaId, mode, arenaRoomMatch: true);
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    private void ShowAction(string label, bool isUsable, Action action)
    {
        btnReply.Transform.Parent!.SceneObject.SetActive(true);
        btnReply.Interactable = isUsable;
        btnReplyText.Text = label;
        m_action = action;
    }

    private void setupInviteBattle(SNSTweetItem item, BattleRoomItem room)
    {
        ShowHeader(room.date, room.userIcon, room.official, room.userName.ApplyNgword());
        textComment.Text = SystemTextMaster.translate(room.userMessage.ApplyNgword());
        TEXT_ID_MAIN label = room.inviteType == ETweetType.InviteCompe
            ? TEXT_ID_MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_COMPE
            : TEXT_ID_MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_BATTLE;
        ShowAction(Text(label), !item.IsMine && !IsViewMode, () => Join(room));
    }

    private void setupInviteChat(SNSTweetItem item, ChatRoomItem room)
    {
        ShowHeader(room.date, room.userIcon, room.official, room.userName.ApplyNgword());
        textComment.Text = SystemTextMaster.translate(room.userMessage.ApplyNgword());
        ShowAction(Text(TEXT_ID_MAIN.TX_MAIN_SNSVIEW_ROOT_JOIN_LOUNGE), !item.IsMine && !IsViewMode, () => Join(room));
    }

    private void setupInviteStageMakek(SNSTweetItem item)
    {
        common.PublishCustomStageInfo stage = item.stageMakerStageInfo!;
        ShowHeader(item.date, item.iconNo, item.official, item.name);
        ShowPost(item);
        if (KyStageMakerPublishStageBannerLoader.IsValid)
            KyStageMakerPublishStageBannerLoader.Instance.LoadAndApplyTexture(imgStageMakerBanner, stage.customStageId, false, disposables);
        txtStageMakerStageName.Text = (stage.stageInfo?.stageName ?? "").ApplyNgword();
        ShowAction(Text(TEXT_ID_MAIN.TX_MAIN_SNSVIEW_ROOT_OPEN_STAGEMAKER_DETAIL), !IsViewMode, () => ShowStage(item.userId, stage));
    }

    private void Join(BattleRoomItem room)
    {
        if (CompeUtility.CheckJoinCompeAndDispNotice()) return;
        if (room.inviteType == ETweetType.InviteCompe) JoinCompetition(room);
        else if (WaitingRoom.ReturnTo(room.roomId)) return;
        else if (room.inviteType == ETweetType.InviteArena) JoinArena(room);
        else if (room.inviteType == ETweetType.InviteCustom) JoinCustom(room);
    }

    private void JoinArena(BattleRoomItem room)
    {
        bool isRankMatch = room.arenaType == RankMatchRoom;
        bool isFor2on2 = !isRankMatch && KyMasterDataArenaEnjoyMatch.Instance.Is2on2(room.arenaId);
        if (ReasonToStay(isRankMatch, isFor2on2) is { } reason)
            OutgameDialogManager.Instance.ShowInfomationDialog(Text(TEXT_ID_MAIN.TX_HOME_COMMON_INFO), reason, null, null);
        else if (BattleMenuUtility.ArenasAdmitAudience) MoveToArenaRoom();
        else if (isRankMatch)
            BattleMenuUtility.ConfirmTimeRewardSlotBeforeJoinBattleByRoomId().Subscribe(goesOn =>
            {
                if (goesOn) MoveToArenaRoom();
            }).BindTo(this);
        else if (BattleMenuUtility.WarnningTimeRewardSlotBeforeJoinBattleByRoomId(isFor2on2)) MoveToArenaRoom();
    }

    /// <summary>The arena is closed for the player's rank.</summary>
    private static string? ReasonToStay(bool isRankMatch, bool isFor2on2)
    {
        structure.User user = ObservableUserData.User!;
        if (isRankMatch) return KyMasterDataSeason.IsTeamMatching((int)user.battleRank) ? null : Text(TEXT_ID_MAIN.TX_LIMIT_TEAM_MATCHING);
        KyMasterDataAllRecord lowest = KyMasterDataAll.GetRequired(vdx_Param_All_ID.ENJOY_ARENA_PARAM);
        if ((int)user.mostBattleRank >= (int)(isFor2on2 ? lowest.param2 : lowest.param1)) return null;
        return KyMasterDataText.GetText(
            isFor2on2 ? TEXT_ID_BATTLE.TX_BATTLE_MENU_CLOSED_2ON2 : TEXT_ID_BATTLE.TX_BATTLE_MENU_CLOSED_ENJOY_ARENA);
    }

    private static void JoinCustom(BattleRoomItem room)
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.BattleViewMode = BattleViewMode.CUSTOM;
        args.CustomRoomHost = false;
        args.CustomRoomId = room.roomId;
        args.IsStageMaker = room.isStageMaker;
        FooterMenu.Instance.ShowBattleMenu(true, true, KyGameStatus.EMenuDestination.Top, false);
    }

    private void JoinCompetition(BattleRoomItem room)
    {
        int guildId = Item.guildId;
        CompeUtility.InputPassword(room.roomId, room.isNeedPassword, ObservableUserData.IsJoinCompe(room.roomId)).Subscribe(isRight =>
        {
            if (!isRight) return;
            KyGameStatus.Instance.compeRoom = new common.CompetitionRoom { roomId = room.roomId };
            FooterMenu.Instance.ShowBattleMenu(true, false, KyGameStatus.EMenuDestination.Competition, false);
        }, error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
        {
            if (CompeUtility.IsRoomDeletedError(error as ResultException))
                m_timeLineView.RemoveInvitation(ETweetType.InviteCompe, room.roomId, guildId);
        })).BindTo(this);
    }

    private void Join(ChatRoomItem room)
    {
        if (room.inviteType != ETweetType.InviteChatRoom || !LoungeMenuManager.IsValid) return;
        MainUtility.DownloadAllChangedAssets(YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly).Subscribe(
            _ => LoungeMenuManager.Instance.JoinCustomLounge(
                room.serverId, room.roomId, room.isNeedPassword, room.roomName, room.hostUserId),
            static _ => { }).BindTo(this);
    }

    private void ShowStage(int authorId, common.PublishCustomStageInfo stage)
    {
        if (!KyStageMakerViewManager.IsValid) return;
        KyStageMakerUtility.GetUserInfoAsObservable(authorId)
            .Subscribe(author => PublishedStageDetails.Show(PublishedStageDetails.Of(stage, author)), static _ => { })
            .BindTo(this);
    }
}
