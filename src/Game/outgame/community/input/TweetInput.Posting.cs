/*
 * Checks the written text and sends it as a post or a reply, to a guild or to the followers. Post
 * runs the checks in turn and then picks the request by the time line that the window was opened
 * for. On success the new post is put into the matching time line and the window closes. On
 * failure the window closes first and a dialog shows the error.
 */
using Main.Sns.Follow;
using message;
using Network.WebSocket;

namespace Main.Windows;

public sealed partial class TweetInput
{
    private static Sns.SNSViewControl Screens => MainControl.Instance.sNSViewControl;

    private void Post()
    {
        inputTweet.InputField.Deactivate();
        if (!Validate())
        {
            inputTweet.InputField.Activate();
            return;
        }
        if (!MainUtility.CheckInputField(inputTweet.InputField, null))
        {
            MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_TWEET_INPUT_MSG_01);
            return;
        }
        if (item == ETimeLineType.Guild) PostToGuild();
        else PostToFollowers();
    }

    private void PostToFollowers()
    {
        var request = new ReqTweet { message = inputTweet.Text, tweetId = PrentTweetId };
        if (!IsReply)
        {
            // Replies carry no tags. With tags 3 and 7 chosen the list is 3, 7; with none chosen
            // it holds a single 0.
            request.hashTag.AddRange(m_Tag.m_Items.Where(static tag => tag.Enable).Select(static tag => tag.Data!.id));
            if (request.hashTag.Count == 0) request.hashTag.Add(0);
        }
        // Read before the request, because closing the window resets PrentTweetId and IsReply
        // would then be false when the answer comes.
        bool isReply = IsReply;
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            Screens.TimeLine.AddNewTweet(answer.tweetInfo!, isReply);
            Close();
        }, error =>
        {
            Close();
            OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        }).BindTo(this);
    }

    private void PostToGuild()
    {
        bool isReply = IsReply;
        var request = new ReqGuildTweet { message = inputTweet.Text, tweetId = PrentTweetId, guildId = GuildId };
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            Screens.GuildTimeLine.AddNewTweet(answer.tweetInfo!, isReply);
            Close();
        }, error =>
        {
            Close();
            // When the thread takes no more replies, the opener is not given the result false;
            // after other errors it is, once the dialog's callback runs.
            bool isThreadFull = error is ResultException refusal && refusal.Result() == packet.Result.ERROR_TIMELINE_CANT_REPLY_ANYMORE;
            OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
            {
                if (!isThreadFull) DoSubmitDelegate(false);
            });
        }).BindTo(this);
    }
}
