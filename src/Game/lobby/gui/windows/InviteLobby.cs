/*
 * Takes a text from the player and sends it out as an invitation to the current lounge. StartStep
 * registers the window, wires the buttons and leaves it inactive; BeforeOpen fills the field at
 * each opening. Both buttons go through CheckInputText: one sends the request itself, the other
 * passes text and room id on to GuildConfirmSelectPost. Either way KyGameStatus must hold a
 * lobbyRoom by then.
 */
using common;
using Main;
using Main.Battle;
using Main.CacheData;
using Main.Common;
using Main.Sns;
using Main.Util;
using Main.Windows;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Lobby.Windows;

/// <summary>Invites to the lounge by a post on the time line or in a guild.</summary>
public sealed class InviteLobby : BaseWindow<InviteLobby.Argument>
{
    public CorrectedInputField inputField = null!;
    public Button submitTimelineButton = null!, submitGuildButton = null!;

    /// <summary>
    /// Blanks alone do not count: three spaces trim to length 0 and give false.
    /// </summary>
    public bool IsValidate() => inputField.Text.Trim().Length > 0;

    public void InvokeInviteChatRoom()
    {
        if (!CheckInputText()) return;
        var request = new ReqInviteChatRoom
        {
            chatType = ChatType.CHAT_TYPE_PRIVATE,
            message = inputField.Text,
            roomId = KyGameStatus.Instance.lobbyRoom!.roomId,
        };
        // The window closes only on success; after an error it stays open with the text still in
        // the field.
        ObservableSocket.Request(request)
            .HoldTaps()
            .Subscribe(_ => Close(), BattleMenuUtility.Explain)
            .BindTo(this);
    }

    /// <summary>The text is not lost: who chooses no guild comes back here.</summary>
    public void ShowGuildConfirmSelectPost()
    {
        if (!CheckInputText()) return;
        // The field is read after this, so closing must leave the window object and its text in
        // place.
        CloseImmediate();
        Manager.Show<GuildConfirmSelectPost, InviteBattleRoom.Item>(new InviteBattleRoom.Item
        {
            TweetType = ETweetType.InviteChatRoom,
            RoomId = $"{KyGameStatus.Instance.lobbyRoom!.roomId}",
            Message = inputField.Text,
        });
    }

    /// <summary>Tells the player what is wrong with his text.</summary>
    public bool CheckInputText()
    {
        // Length is tested first, so a text that is too long gets its own message and the second
        // test is not reached.
        if (!inputField.IsLessThanLimit())
        {
            MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return false;
        }
        if (MainUtility.CheckInputField(inputField.InputField, null)) return true;
        MainUtility.Tell(TX_HOME_COMMON_INFO, TX_TWEET_INPUT_MSG_01);
        return false;
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        // The limit arrives with the master data; until then, or if loading fails, the field keeps
        // the limit it had.
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(
            _ => inputField.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.TIMELINE_TEXT_LIMIT).param1, static _ => { })
            .BindTo(this);
        submitTimelineButton.OnClickUnique(_ => InvokeInviteChatRoom()).BindTo(this);
        submitGuildButton.OnClickUnique(_ => ShowGuildConfirmSelectPost()).BindTo(this);
        SceneObject.SetActive(false);
    }

    /// <summary>
    /// Overwrites what the field held, so an earlier text comes back only if the caller passes it
    /// in.
    /// </summary>
    protected override void BeforeOpen(Argument item) => inputField.InputField.Text = item.Message;

    /// <param name="message">stands in the field at first</param>
    public sealed class Argument(string message)
    {
        public string Message { get; } = message;
    }
}
