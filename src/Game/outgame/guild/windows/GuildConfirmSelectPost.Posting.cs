/*
 * Turns a tap on a guild into the request that fits the kind of post, and sends it.
 * _onTapCallback, which ShowGuilds hands over with the list, chooses by TweetType; invitations to
 * a battle room go on to PostInvitation and stages to PostStage. Whatever is sent goes through
 * Post: success closes the window, while an error goes to _requestErrorProc, which leaves it open.
 */
using Main.Battle;
using Main.Common;
using Main.Community.UserGuild;
using Main.Sns;
using message;
using Network.WebSocket;
using Protocol;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

// Each kind of post has its own request.
public sealed partial class GuildConfirmSelectPost
{
    private void _onTapCallback(GuildItem guildItem)
    {
        int guildId = guildItem.GuildInfo!.guildId;
        switch (item.TweetType)
        {
            case ETweetType.Tweet:
                Post(guildItem, new ReqGuildTweet { message = item.Message, guildId = guildId });
                break;
            case ETweetType.InviteChatRoom:
                // The room is the lobby that the player is in, not item.RoomId, so lobbyRoom must
                // be set when this kind of post is chosen.
                long lounge = KyGameStatus.Instance.lobbyRoom!.roomId;
                Post(guildItem, new ReqInviteChatRoomGuild
                {
                    chatType = common.ChatType.CHAT_TYPE_PRIVATE,
                    guildId = guildId,
                    roomId = lounge,
                    message = item.Message,
                });
                break;
            case ETweetType.PostStageMaker:
                PostStage(guildItem, guildId);
                break;
            default:
                // RoomId is text: "1234" gives room 1234, while an empty one, one with letters or
                // one beyond the range of int closes the window with nothing sent.
                if (int.TryParse(item.RoomId, out int roomId)) PostInvitation(guildItem, guildId, roomId);
                else Close();
                break;
        }
    }

    private void PostInvitation(GuildItem guildItem, int guildId, int roomId)
    {
        if (item.TweetType == ETweetType.InviteCustom)
        {
            bool isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;
            Post(guildItem, new ReqInviteCustomRoomGuild
            {
                roomId = roomId,
                message = item.Message,
                guildId = guildId,
                isStageMaker = isStageMaker,
            });
            return;
        }
        (ArenaType type, int arenaId) = item.TweetType == ETweetType.InviteCompe
            ? (ArenaType.ARENA_TYPE_COMPETITION, 0)
            : (Entrance.ArenaType, MainViewArgs.Instance.ArenaId);
        // InviteCompe goes out as ARENA_TYPE_COMPETITION with arenaId 0; the other kinds that get
        // here take the current Entrance.ArenaType and ArenaId.
        Post(guildItem, new ReqInviteArenaRoomGuild
        {
            arenaType = type,
            arenaId = arenaId,
            roomId = roomId,
            message = item.Message,
            guildId = guildId,
        });
    }

    private void PostStage(GuildItem guildItem, int guildId)
    {
        int stageId = item.StageId;
        // The post is recorded only in the success callback, so a failed request does not count
        // against the next try. If posting is refused, a notice is shown and the window stays
        // open.
        if (KyStageMakerTimelinePostingRestrictions.CanPostGuildTimeline(stageId, guildId))
            Post(guildItem, new ReqGuildTweetStageMaker { message = item.Message, guildId = guildId, customStageId = stageId },
                () => KyStageMakerTimelinePostingRestrictions.OnPostGuildTimeline(stageId, guildId));
        else OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TX_HOME_COMMON_INFO),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_ERROR_INTERVAL),
            okAction: null,
            okName: null);
    }

    private void Post<TAnswer>(GuildItem guildItem, IRequest<packet.Rpc, TAnswer> request, Action? posted = null) where TAnswer : Record =>
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            posted?.Invoke();
            Close();
        }, error => _requestErrorProc(guildItem, error)).BindTo(this);
}
