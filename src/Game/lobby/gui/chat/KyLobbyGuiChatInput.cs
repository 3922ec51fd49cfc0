/*
 * Takes what the player types, keeps it within the limits for lines and characters, and sends it
 * to the lounge. Each change of the field runs Cut and then EnableSubmit, and news of a chat
 * restriction runs EnableSubmit as well, so the button depends on both. Submit empties the field
 * before the answer comes and puts the text back if sending failed and nothing new was typed.
 */
using common;
using Lobby;
using Main;
using Main.Util;
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>The field in which the player types what he says to the lounge. It takes the place of the tabs.</summary>
public sealed class KyLobbyGuiChatInput : Component
{
    public CorrectedInputField m_inputChat = null!;
    public Button m_btnSubmitChat = null!, m_btnBack = null!;
    public SceneObject m_goTabRoot = null!;
    public Button m_btnInputFieldArea = null!;
    public int m_chatLineLimit = 10, m_chatCharacterLimit = 60;

    /// <summary>The player has just said something.</summary>
    private bool m_isRestrictChat;

    /// <summary>The player can write.</summary>
    public bool IsUncovered => Focus.CanPress(m_btnBack);

    private InputField Field => m_inputChat.InputField;

    /// <summary>Reads how much fits into the field.</summary>
    public void Init()
    {
        // Without this record the limits set on the component stay in force.
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH) is not { } limits) return;
        m_chatCharacterLimit = (int)limits.param2;
        m_chatLineLimit = (int)limits.param3;
    }

    public void InputFieldActivate() => Field.Activate();

    /// <summary>The back key, as the button for it.</summary>
    public void Close()
    {
        // A hidden field ignores the call; Leave would otherwise switch the tabs on.
        if (SceneObject.ActiveInHierarchy) Leave();
    }

    protected override void StartStep()
    {
        Field.Text = "";
        // The handler for changes is not attached yet, so the button's first state is set by hand.
        EnableSubmit();
        Field.ValueChanged.Add(text =>
        {
            Cut(text);
            EnableSubmit();
        });
        m_btnSubmitChat.OnClickUnique(_ => Submit()).BindTo(this);
        m_btnBack.OnClickUnique(_ => Leave()).BindTo(this);
        m_btnInputFieldArea.Click.Add(InputFieldActivate);
        MessageBroker.Default.Receive<KyLobbyEvents.UpdateChatSendRestrict>().Subscribe(news =>
        {
            m_isRestrictChat = news.IsRestrict;
            EnableSubmit();
        }).BindTo(this);
    }

    private void EnableSubmit() => m_btnSubmitChat.Interactable = Field.Text.Length > 0 && !m_isRestrictChat;

    private void Cut(string text)
    {
        string[] lines = text.Split('\n');
        // Lines are cut before characters. With a limit of 10, a text of 12 lines loses its last
        // two, and the character limit then applies to the rest.
        string cut = lines.Length > m_chatLineLimit ? string.Join('\n', lines.Take(m_chatLineLimit)) : text;
        Field.Text = CorrectedInputField.TrimOverString(cut, m_chatCharacterLimit);
    }

    private void Submit()
    {
        if (Field.Text.Length == 0 || !CanBeSent()) return;
        string text = Field.Text;
        Field.Text = "";
        KyLobbyNetworkUtility.SendChat(MessageType.MESTYPE_FREE, text, 0).Subscribe(isSent =>
        {
            // The player may have begun the next line meanwhile.
            if (!isSent && Field.Text.Length == 0) Field.Text = text;
        }).BindTo(this);
    }

    private bool CanBeSent()
    {
        int limit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_CHAT_CHARACTER_LIMIT).param1;
        // A limit below 1 turns this check off. With a limit of 50, 50 characters pass and 51 are
        // refused with a message, and the text stays in the field.
        if (limit >= 1 && Field.Text.Length > limit)
        {
            MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return false;
        }
        if (MainUtility.CheckInputField(Field, null)) return true;
        MainUtility.Tell(TX_HOME_COMMON_WARN, TX_HOME_COMMON_NG_WORD);
        return false;
    }

    /// <summary>
    /// An unsent draft is dropped, and the tabs return in the field's place.
    /// </summary>
    private void Leave()
    {
        Field.Text = "";
        SceneObject.SetActive(false);
        m_goTabRoot.SetActive(true);
    }
}
