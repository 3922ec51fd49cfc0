/*
 * Shows the player's friend code with buttons to copy, share or replace it, and sends a code that
 * the player types in. The server decides on both requests; TakeCode and NoteFriend then write its
 * answers into ObservableUserData, from which other screens read them. The Rules record gives the
 * hours between two changes of the code and the longest code that may be entered.
 */
using Main.Account;
using Main.CacheData;
using Main.Common;
using Main.Util;
using message;
using Network.WebSocket;

namespace Main.Community.User;

/// <summary>The player's friend code, and a field for another one's. Who enters a code and whose it is follow each other.</summary>
public sealed class FriendInviteView : MainContentView
{
    /// <summary>
    /// The slash and colon stand for the current culture's separators, since ToString gets no
    /// format provider. The confirmation names only a day, the refusal also the minute.
    /// </summary>
    private const string DateForm = "yyyy/MM/dd", TimeForm = "yyyy/MM/dd HH:mm";

    public UserCodeViewController m_UserCode = new();
    public InputCodeViewController m_InputCode = new();

    /// <summary>
    /// Here param1 is the waiting time in hours and param2 the length limit.
    /// </summary>
    private static KyMasterDataAllRecord Rules => KyMasterDataAll.GetRequired(vdx_Param_All_ID.FRIEND_CODE_PARAM);
    /// <summary>
    /// Read from the cache at each use, so copying and sharing after a change give the new code.
    /// </summary>
    private static string OwnCode => ObservableUserData.User!.friendCode;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataAccount>()).ThenShow(() =>
    {
        m_UserCode.m_TextUserCode.Text = OwnCode;
        m_InputCode.m_InputFieldFriendCode.LengthLimit = (int)Rules.param2;
    });

    protected override void StartStep()
    {
        m_UserCode.m_ButtonCopy.Click.Add(static () =>
        {
            Application.Machine.Clipboard = OwnCode;
            YbUtility.ShowToastMessage(KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_COPY_TO_CLIPBOARD));
        });
        m_UserCode.m_ButtonInvite.Click.Add(static () =>
            ShareSheet.Share(string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMMUNITY_FRIEND_INVITE_SEND), OwnCode)));
        m_UserCode.m_ButtonCodeReset.OnClickUnique(_ => AskForNewCode()).BindTo(this);
        m_InputCode.m_ButtonSubmit.OnClickUnique(_ => EnterCode()).BindTo(this);
        base.StartStep();
    }

    private static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

    /// <summary>
    /// Sends the request only once the player confirms. The day in the question is the server's
    /// present time plus param1 hours: with 72, a Monday becomes Thursday.
    /// </summary>
    private void AskForNewCode()
    {
        string lockedUntil = ServerDateTime.Now().AddHours((int)Rules.param1).ToString(DateForm, null);
        OutgameDialogManager.Instance.ShowConfirmDialog(
            Text(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
            string.Format(Text(TEXT_ID_MAIN.TX_RESET_FRIEND_CODE_CONFIRM), lockedUntil),
            () => ObservableSocket.Request(new ReqChangeFriendCode()).HoldTaps().Subscribe(TakeCode, static _ => { }).BindTo(this),
            null,
            null);
    }

    /// <summary>
    /// An empty code in the answer means that the server refused the change, and then its time of
    /// the last change is used instead.
    /// </summary>
    private void TakeCode(ResChangeFriendCode answer)
    {
        if (answer.friendCode.Length > 0)
        {
            // Cache and label are set together; the label would otherwise keep the old code until
            // the next display.
            m_UserCode.m_TextUserCode.Text = ObservableUserData.User!.friendCode = answer.friendCode;
            return;
        }
        // Waiting counts from the last change, not from now: with param1 at 24, a change at 09:30
        // allows the next at 09:30 a day later.
        DateTime changed = ServerDateTime.FromUnixTime((int)answer.lasteUpdateDate);
        OutgameDialogManager.Instance.ShowInfomationDialog(
            Text(TEXT_ID_MAIN.TX_HOME_COMMON_INFO),
            string.Format(
                Text(TEXT_ID_MAIN.TX_RESET_FRIEND_CODE_WARNING),
                changed.ToString(TimeForm, null),
                changed.AddHours((int)Rules.param1).ToString(TimeForm, null)),
            null,
            null);
    }

    /// <summary>
    /// A text that fails the length check is never sent. If the request fails, the player sees one
    /// general message and the cache stays as it is.
    /// </summary>
    private void EnterCode()
    {
        if (!m_InputCode.m_InputFieldFriendCode.IsLessThanLimit())
        {
            MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR, TEXT_ID_MAIN.TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return;
        }
        var request = new ReqFriendInvite { friendCode = m_InputCode.m_InputFieldFriendCode.Text };
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            // Success is told even when the answer carries no profile; only the cache update
            // depends on one.
            MainUtility.Tell(TEXT_ID_MAIN.TX_COMMUNITY_FRIEND_INVITE_DIALOG_HEAD, TEXT_ID_MAIN.TX_COMMUNITY_FRIEND_INVITE_RECV);
            if (answer.followUserProfile is { } friend) NoteFriend(friend);
        }, static _ => MainUtility.Tell(TEXT_ID_MAIN.TX_COMMUNITY_FRIEND_INVITE_DIALOG_HEAD, TEXT_ID_MAIN.TX_COMMUNITY_FRIEND_INVITE_RECV_ERROR))
            .BindTo(this);
    }

    /// <summary>
    /// Brings the cache in line without loading the lists again. Each direction is checked by
    /// itself so that no count rises twice: if the friend already followed the player, followNum
    /// goes from 4 to 5 and followerNum stays.
    /// </summary>
    private static void NoteFriend(structure.UserFollowProfile friend)
    {
        int userId = friend.profile!.userId;
        if (!ObservableUserData.IsFollow(userId))
        {
            // Id and profile go in together, because FollowListView compares the two lists and
            // fetches the follows again when they differ.
            ObservableUserData.FollowId.Put(userId);
            ObservableUserData.Follow.Put(friend);
            ObservableUserData.User!.followNum++;
        }
        if (ObservableUserData.IsFollower(userId)) return;
        ObservableUserData.FollowerId.Put(userId);
        ObservableUserData.User!.followerNum++;
    }

    /// <summary>The player's own code.</summary>
    [TemplateRecord]
    public sealed class UserCodeViewController
    {
        public TextLabel m_TextUserCode = null!;
        public Button m_ButtonCodeReset = null!, m_ButtonCopy = null!, m_ButtonInvite = null!;
    }

    /// <summary>Another player's code.</summary>
    [TemplateRecord]
    public sealed class InputCodeViewController
    {
        public CorrectedInputField m_InputFieldFriendCode = null!;
        public Button m_ButtonSubmit = null!;
    }
}
