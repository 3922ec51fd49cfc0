using Main.Battle;
using Main.Common;
using Main.Sns;
using message;
using Network.WebSocket;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>The player writes a few words, and posts them to the time line or a guild, or shares them with a link.</summary>
public sealed class InviteBattleRoom : BaseWindow<InviteBattleRoom.Item>
{
    private const int NoTag = 0, PublicStagesTag = 9;

    public Button btnSubmit = null!, btnSubmitGuild = null!, btnSubmitSns = null!;
    public Util.CorrectedInputField inputTweet = null!;
    public TextLabel txtTitle = null!;

    private static bool HasTimeLine => MainControl.IsValid && MainControl.Instance.SNSViewControl.TimeLine != null;

    public bool Validate() => !MainUtility.IsBlank(inputTweet.Text);

    public void requestPostStageMaker(bool isPublicPost)
    {
        int stageId = item.StageId;
        var request = new ReqTweetStageMaker { message = item.Message, customStageId = stageId };
        request.hashTag.Add(isPublicPost ? PublicStagesTag : NoTag);
        Post(request, () => KyStageMakerTimelinePostingRestrictions.OnPostTimeline(stageId));
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        inputTweet.OnValueChanged(_ => EnableButtons());
        Bind(btnSubmit, PostToTimeLine);
        Bind(btnSubmitGuild, PostToGuild);
        Bind(btnSubmitSns, () => ShareSheet.Share(SharedText()));
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(Item item)
    {
        txtTitle.Text = KyMasterDataText.GetText(item.TweetType switch
        {
            ETweetType.Tweet => TX_TIMELINE_POST_TITLE_TWEET,
            ETweetType.PostStageMaker => TX_TIMELINE_POST_TITLE_INVITE_STAGEMAKER,
            _ => TX_TIMELINE_POST_TITLE_INVITE,
        });
        inputTweet.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.TIMELINE_TEXT_LIMIT).param1;
        inputTweet.InputField.Text = item.Message;
        EnableButtons();
    }

    private void EnableButtons()
    {
        btnSubmit.Interactable = Validate() && HasTimeLine;
        btnSubmitGuild.Interactable = Validate() && Manager.Get<GuildConfirmSelectPost>() != null;
        btnSubmitSns.Interactable = Validate();
    }

    private void Bind(Button button, Action send) => button.OnClickUnique(_ =>
    {
        if (!inputTweet.IsLessThanLimit()) MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
        else if (!MainUtility.CheckInputField(inputTweet.InputField, null))
            MainUtility.Tell(TX_HOME_COMMON_INFO, TX_TWEET_INPUT_MSG_01);
        else if (Validate())
        {
            item = item with { Message = inputTweet.Text };
            send();
        }
    }).BindTo(this);

    private void PostToTimeLine()
    {
        if (item.TweetType == ETweetType.Tweet) Post(new ReqTweet { message = item.Message, hashTag = { NoTag } });
        else if (item.TweetType == ETweetType.PostStageMaker) PostStage();
        else if (item.TweetType == ETweetType.InviteChatRoom) return;
        else if (int.TryParse(item.RoomId, out int roomId)) PostInvitation(roomId);
        else Close();
    }

    private void PostInvitation(int roomId)
    {
        if (item.TweetType == ETweetType.InviteCustom)
        {
            bool isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;
            Post(new ReqInviteCustomRoom { roomId = roomId, message = item.Message, isStageMaker = isStageMaker });
            return;
        }
        (ArenaType type, int arenaId) = item.TweetType == ETweetType.InviteCompe
            ? (ArenaType.ARENA_TYPE_COMPETITION, 0)
            : (Entrance.ArenaType, MainViewArgs.Instance.ArenaId);
        Post(new ReqInviteArenaRoom { arenaType = type, arenaId = arenaId, roomId = roomId, message = item.Message });
    }

    private void PostStage()
    {
        if (!KyStageMakerTimelinePostingRestrictions.CanPostTimeline(item.StageId))
            OutgameDialogManager.Instance.ShowInfomationDialog(
                KyMasterDataText.GetText(TX_HOME_COMMON_INFO),
                KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_ERROR_INTERVAL),
                okAction: null,
                okName: null);
        else if (item.IsPublicRelease) AskWhoShallSee();
        else requestPostStageMaker(isPublicPost: false);
    }

    private void AskWhoShallSee()
    {
        Close();
        var question = new ConfirmSelectDialog.Setting(
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_TITLE),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_MESSAGE),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_ONLY_FOLLOWER),
            KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_POST_PUBLIC_RELEASE))
        {
            LeftButtonCallback = () => requestPostStageMaker(isPublicPost: false),
            RightButtonCallback = () => requestPostStageMaker(isPublicPost: true),
        };
        Manager.Show<ConfirmSelectDialog, ConfirmSelectDialog.Setting>(question, null, () => Manager.Show<InviteBattleRoom, Item>(item));
    }

    /// <summary>After an error the window stays, with its text.</summary>
    private void Post<TAnswer>(Protocol.IRequest<packet.Rpc, TAnswer> request, Action? posted = null) where TAnswer : Protocol.Record =>
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            posted?.Invoke();
            YbUtility.ShowToastMessage(KyMasterDataText.GetText(TX_TIMELINE_POST_SENT));
            Close();
        }, static _ => { }).BindTo(this);

    private void PostToGuild()
    {
        CloseImmediate();
        Manager.Show<GuildConfirmSelectPost, Item>(item);
    }

    private string SharedText() => item.TweetType switch
    {
        ETweetType.InviteArena or ETweetType.InviteCustom => item.Message + "\n\n" + item.SNSFormat
            .Replace("{room_id}", item.RoomId, StringComparison.Ordinal)
            .Replace(
                "{invite_battle_url_scheme_data}", InviteBattle.BuildSchemeData(item.RoomId, item.ArenaId, item.IsStageMaker),
                StringComparison.Ordinal),
        ETweetType.InviteCompe => item.Message + "\n\n" + string.Format(KyMasterDataText.GetText(TX_COMPE_TOP_INVITE_SNS), item.CompeId),
        ETweetType.PostStageMaker => item.Message + "\n\n" + item.SNSFormat
            .Replace("{stage_id}", $"{item.StageId}", StringComparison.Ordinal)
            .Replace("{stagemaker_url_scheme_data}", InviteStageMaker.BuildSchemeData(item.StageId), StringComparison.Ordinal),
        _ => item.Message,
    };

    /// <summary>What is posted.</summary>
    public sealed record Item
    {
        public ETweetType TweetType { get; init; }

        /// <summary>As the room shows it.</summary>
        public string RoomId { get; init; } = "";
        public string Message { get; init; } = "";
        public string CompeId { get; init; } = "";

        /// <summary>What a shared text says below the message, with places for the number and the link.</summary>
        public string SNSFormat { get; init; } = "";
        public int ArenaId { get; init; }
        public bool IsStageMaker { get; init; }
        public int StageId { get; init; }
        public bool IsPublicRelease { get; init; }
    }
}
