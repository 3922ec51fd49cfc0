using common;
using Main.Battle;
using Main.CacheData;
using Main.Util;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// What the player says. It comes back to him by the chat's push, like everybody's words.
public sealed partial class CompeTopTabMenu
{
    public CorrectedInputField m_inputChat = null!;
    public Button m_btnSubmitChat = null!;

    /// <summary>A line of the chat holds no more, in units of the canvas.</summary>
    public int m_inputFieldMaxWidth = 650;

    private int m_chatCharacterLimit;

    private InputField Field => m_inputChat.InputField;

    private void BindInput()
    {
        Field.ValueChanged.Add(text => m_btnSubmitChat.Interactable = text.Length > 0);
        m_inputChat.OnEndEdit(_ => CutToWidth());
        m_btnSubmitChat.OnClickUnique(_ => Submit()).BindTo(this);
    }

    private void InitInput()
    {
        m_chatCharacterLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_CHAT_CHARACTER_LIMIT).param1;
        m_inputChat.LengthLimit = m_chatCharacterLimit;
    }

    private void ClearInput()
    {
        Field.Text = "";
        m_btnSubmitChat.Interactable = false;
    }

    private void CutToWidth()
    {
        while (Field.Text.Length > 0 && Field.PreferredWidth > m_inputFieldMaxWidth) Field.Text = Field.Text[..^1];
    }

    private void Submit()
    {
        CutToWidth();
        if (Field.Text.Length == 0 || !CanBeSent()) return;
        CompetitionRoom room = m_state.RoomInfo!;
        bool isForTeam = Phase == CompetitionState.STATE_BATTLE && !room.IsOwnerAndDontBattle();
        ObservableSocket.Request(new ReqSendChat
        {
            userId = ObservableUserData.User!.userId,
            roomId = room.roomId,
            chatMessage = Field.Text,
            chatSendType = isForTeam ? ChatSendType.TYPE_TEAM : ChatSendType.TYPE_ALL,
        }).HoldTaps().Subscribe(_ => ClearInput(), error =>
        {
            if (CompeUtility.Refund(room, error as ResultException)) return;
            if (CompeUtility.IsRoomDeletedError(error as ResultException))
                CompeMenuManager.Instance.TopView.ShowInformationAndRemoveAndBack(error, null);
            else BattleMenuUtility.Explain(error);
        }).BindTo(this);
    }

    private bool CanBeSent()
    {
        if (m_chatCharacterLimit > 0 && Field.Text.Length > m_chatCharacterLimit)
        {
            MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return false;
        }
        if (MainUtility.CheckInputField(Field, null)) return true;
        MainUtility.Tell(TX_COMPE_ERROR_TITLE, TX_HOME_COMMON_NG_WORD);
        return false;
    }
}
