using common;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What is said in the lounge. One button leads from the last lines to all of them, to none, and back.</summary>
public sealed class KyLobbyGuiChatLog : Component
{
    public KyLobbyGuiChatList m_chatList = null!, m_simpleChatList = null!;
    public CanvasGroup m_canvasGroup = null!, m_simpleCanvasGroup = null!;

    /// <summary>Takes the drags that turn the camera. Off while the player reads all lines.</summary>
    public SceneObject m_cameraInput = null!;
    public Button m_btnExpansion = null!;
    public Tweener m_twRotIcon = null!;

    // The heights of a row: with one line of text, with a stamp, as a notice, and in the short log.
    public float m_messageHeight = 120, m_stampHeight = 250, m_systemHeight = 102, m_simleMessageHeight = 60;

    public enum LogWindowSize { Minimize, Small, Maximize }

    public LogWindowSize WindowSize { get; private set; }

    // Where the player has left each log; 0 is the newest line.
    public float ChatListScrollPosition { get; private set; }
    public float SimpleChatListScrollPosition { get; private set; }

    private static long RoomId => KyGameStatus.Instance.lobbyRoom?.roomId ?? 0;

    /// <summary>Replaces both logs with what was said before the player came.</summary>
    public void SetChatMessage(List<ChatMessage> aChatMessageList)
    {
        List<KyLobbyGuiChatItem> all = [.. aChatMessageList.Where(IsShown).Select(static message => new KyLobbyGuiChatItem(message))];
        int limit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.LOBBY_SIMPLE_CHAT_DISPLAY_LIMIT).param1;
        m_chatList.SetData(all);
        m_simpleChatList.SetData([.. all
            .Where(static item => item.ChatType != KyLobbyGuiChatItem.ELobbyChatType.System)
            .TakeLast(limit)
            .Select(KyLobbyGuiChatItem.ConvertToSimpleChat)]);
        Streams.NextFrame().Subscribe(_ =>
        {
            m_chatList.ScrollPosition = ChatListScrollPosition;
            m_simpleChatList.ScrollPosition = SimpleChatListScrollPosition;
        }).BindTo(this);
    }

    /// <summary>What is not shown here is left without a text, for those who would show it next.</summary>
    public void AddChatMsg(ChatMessage aChatMessage)
    {
        if (!IsShown(aChatMessage))
        {
            aChatMessage.chatMessage = "";
            return;
        }
        var item = new KyLobbyGuiChatItem(aChatMessage);
        m_chatList.AddData(item, false);
        if (aChatMessage.messageType != MessageType.MESTYPE_SYSTEM)
            m_simpleChatList.AddData(KyLobbyGuiChatItem.ConvertToSimpleChat(item), true);
    }

    /// <summary>A line that only this player sees.</summary>
    public void AddSystemMessage(string aSystemMessage) => AddChatMsg(new ChatMessage
    {
        chatMessage = aSystemMessage,
        messageType = MessageType.MESTYPE_SYSTEM,
        date = (int)ServerDateTime.Now().ToUnixTime(),
    });

    public void RemoveData(int userId)
    {
        m_chatList.RemoveData(userId);
        m_simpleChatList.RemoveData(userId);
    }

    /// <summary>From now on this player does not read the other one in this lounge.</summary>
    public void Mute(int userId)
    {
        if (!ObservableUserData.LobbyMuteChat.TryGetValue(RoomId, out List<int>? muted))
            ObservableUserData.LobbyMuteChat[RoomId] = muted = [];
        muted.Add(userId);
        RemoveData(userId);
    }

    public void LogButtonPressed()
    {
        if (WindowSize == LogWindowSize.Small) OnMaximize();
        else if (WindowSize == LogWindowSize.Maximize) OnMinimize();
        else OnSmall();
    }

    public void OnMaximize()
    {
        WindowSize = LogWindowSize.Maximize;
        ToggleEnable();
        ToggleSimpleEnable();
    }

    public void OnMinimize()
    {
        WindowSize = LogWindowSize.Minimize;
        ToggleEnable();
        m_twRotIcon.Play(false);
    }

    public void OnSmall()
    {
        WindowSize = LogWindowSize.Small;
        ToggleSimpleEnable();
        m_twRotIcon.Play(true);
    }

    public void ToggleEnable()
    {
        ChatListScrollPosition = Toggle(m_canvasGroup, m_chatList, ChatListScrollPosition);
        m_cameraInput.SetActive(!m_canvasGroup.BlocksTouches);
    }

    public void ToggleSimpleEnable() =>
        SimpleChatListScrollPosition = Toggle(m_simpleCanvasGroup, m_simpleChatList, SimpleChatListScrollPosition);

    protected override void StartStep()
    {
        WindowSize = LogWindowSize.Small;
        ChatListScrollPosition = SimpleChatListScrollPosition = 0;
        m_btnExpansion.Click.Add(LogButtonPressed);
    }

    private static bool IsShown(ChatMessage message) => !LoungeNotice.IsForged(message) && !KyLobbyUtility.IsMuteMessage(RoomId, message);

    /// <returns>where the log was left, or was when it was hidden</returns>
    private float Toggle(CanvasGroup group, KyLobbyGuiChatList list, float position)
    {
        group.BlocksTouches = !group.BlocksTouches;
        group.Alpha = group.BlocksTouches ? 1 : 0;
        if (!group.BlocksTouches) return list.ScrollPosition;
        Streams.NextFrame().Subscribe(_ => list.ScrollPosition = position).BindTo(this);
        return position;
    }
}
