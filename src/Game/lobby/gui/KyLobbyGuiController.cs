/*
 * Joins the parts of the lounge's interface and keeps the pauses between a player's messages. Init
 * prepares chat, tabs and header and reads the lengths of the pauses. Each Restrict method then
 * announces its pause through the MessageBroker, sets its flag and starts a timer that undoes
 * both. Lists and inputs can follow the messages, while other code can ask the two properties at
 * any time.
 */
using Lobby;

namespace Vandrix;

/// <summary>
/// The lounge's interface as the lounge itself reaches it: blocking, loading, the header and the pauses between messages.
/// </summary>
public sealed partial class KyLobbyGuiController : Singleton<KyLobbyGuiController>
{
    /// <summary>
    /// In seconds, used until Init has run and wherever the table has no record.
    /// </summary>
    private const float UsualChatPause = 1, UsualStampPause = 4;

    public SceneObject? m_blockingImageObject;
    public BlockInput m_blockInput = null!;
    public SceneObject m_goLoading = null!;
    public KyLobbyGuiChatLog m_chatLog = null!;
    public KyLobbyGuiChatInput m_chatInput = null!;
    public KyLobbyGuiTabMenu m_tabMenu = null!;
    public KyLobbyGuiHeaderController m_headerController = null!;
    public LoungeKeys m_keys = null!;

    // In seconds.
    private float m_restrictChatTime = UsualChatPause, m_restrictStampAndFixPhraseTime = UsualStampPause;
    /// <summary>
    /// Chat on one side and stamps with fixed phrases on the other have separate flags and timers,
    /// so a pause in one does not hold up the other.
    /// </summary>
    private bool m_isRestrictedSendingChat, m_isRestrictedSendingFixedPhrase;

    public KyLobbyGuiChatLog ChatLog => m_chatLog;
    public KyLobbyGuiChatInput ChatInput => m_chatInput;
    public bool IsRestrictedSendingChat => m_isRestrictedSendingChat;
    public bool IsRestrictedSendingStampAndFixedPhrese => m_isRestrictedSendingFixedPhrase;

    public void Init(KyLobbyHeroControl aOwnerHero)
    {
        if (m_blockingImageObject != null) m_blockingImageObject.SetActive(false);
        m_chatInput.Init();
        m_tabMenu.Init();
        // Without a room the header is left as it is. The lock depends on the password alone: null
        // and "" both mean an open lounge.
        if (KyGameStatus.Instance.lobbyRoom is { } room)
            m_headerController.Init(NameOf(room), aIsLock: !string.IsNullOrEmpty(room.password));
        KyMasterDataAllRecord? pauses = KyMasterDataAll.GetById(vdx_Param_All_ID.LOBBY_CHAT_COOLDOWN_TIME);
        m_restrictChatTime = pauses?.param1 ?? UsualChatPause;
        m_restrictStampAndFixPhraseTime = pauses?.param2 ?? UsualStampPause;
    }

    /// <summary>Whoever blocks releases again.</summary>
    public void SetBlocking(bool aIsBlock) => m_blockInput.SetBlock(aIsBlock);

    public void Loading(bool aIsEnable)
    {
        // Callers may repeat the same value freely, as the object is touched only when its state
        // differs.
        if (m_goLoading.ActiveSelf != aIsEnable) m_goLoading.SetActive(aIsEnable);
    }

    public void UpdatePassword(string? aPassword) => m_headerController.SetLockMark(!string.IsNullOrEmpty(aPassword));

    /// <summary>The player has written something, and has to wait before the next line.</summary>
    public void RestrictSendChat()
    {
        // The flag changes only after Publish, here and at the pause's end, so a listener should
        // go by the message's IsRestrict and not by the property.
        MessageBroker.Default.Publish(KyLobbyEvents.UpdateChatSendRestrict.Get(true));
        m_isRestrictedSendingChat = true;
        Streams.Timer(m_restrictChatTime).Subscribe(_ =>
        {
            MessageBroker.Default.Publish(KyLobbyEvents.UpdateChatSendRestrict.Get(false));
            m_isRestrictedSendingChat = false;
        }).BindTo(this);
    }

    public void RestrictSendStampAndFixPhrase()
    {
        MessageBroker.Default.Publish(KyLobbyEvents.UpdateStampAndFixPhraseSendRestrict.Get(true));
        m_isRestrictedSendingFixedPhrase = true;
        // With the usual 4 seconds, a stamp sent at second 10 leaves stamps and phrases restricted
        // until second 14.
        Streams.Timer(m_restrictStampAndFixPhraseTime).Subscribe(_ =>
        {
            MessageBroker.Default.Publish(KyLobbyEvents.UpdateStampAndFixPhraseSendRestrict.Get(false));
            m_isRestrictedSendingFixedPhrase = false;
        }).BindTo(this);
    }

    protected override void StartStep() => m_goLoading.SetActive(false);

    /// <summary>Public lounges have no name of their own.</summary>
    private static string NameOf(KyGameStatus.LobbyRoom room) => string.IsNullOrEmpty(room.roomName)
        ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LOUNGE_COMPONENT_PUBLIC_TITLE)
        : room.roomName.ApplyNgword();
}
