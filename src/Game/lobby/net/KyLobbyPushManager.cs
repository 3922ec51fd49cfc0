using System.Reactive.Disposables;
using common;
using lobbymessage;
using message;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Takes in what the servers tell unasked, and keeps it until the lounge is ready for it.</summary>
public sealed class KyLobbyPushManager : Component
{
    // Set by the scene
    public ObservableLobbySocketTrigger m_socketTriggerChat = null!;
    public ObservableSocketTrigger m_socketTriggerGame = null!;

    private readonly CompositeDisposable m_socketDisposeList = [];
    private readonly Queue<ChatMessage> m_chatMessageQueue = new();
    private readonly Queue<PshUpdateRoomStatus> m_updateRoomStatusQueue = new();
    private bool m_isPause;

    // Whoever reads them empties them.
    public Queue<LobbyPlayerStatusInfo> UpdatePlayerStatusQueue { get; } = new();
    public Queue<PshArenaRoom> UpdateArenaRoomQueue { get; } = new();
    public Queue<PshRankMatch> UpdateRankMatchQueue { get; } = new();
    public Queue<PshCustomRoom> UpdateCustomRoomQueue { get; } = new();

    /// <summary>Those who have come and have no hero yet.</summary>
    public List<LobbyPlayer> AddPlayerList { get; } = [];

    public void Pause() => m_isPause = true;
    public void Resume() => m_isPause = false;

    /// <summary>What the members of the lounge do that the player has just joined.</summary>
    public void SetExistsMemberInfo(List<LobbyPlayer> aLobbyPlayerList)
    {
        foreach (LobbyPlayer player in aLobbyPlayerList)
            if (player.statusInfo is { } state) UpdatePlayerStatusQueue.Enqueue(state);
    }

    /// <summary>Shows it in the chat, and over the speaker's hero or as a notice.</summary>
    public void ReceiveChatMessage(ChatMessage aChatMsg)
    {
        if (KyLobbyUtility.IsMuteMessage(KyGameStatus.Instance.lobbyRoom?.roomId ?? 0, aChatMsg)) return;
        KyLobbyGuiController.Instance.ChatLog.AddChatMsg(aChatMsg);
        if (aChatMsg.messageType != MessageType.MESTYPE_SYSTEM) KyLobbyGuiPlayerNameManager.Speak(aChatMsg);
        else if (KyLobbyGuiSystemMessage.IsValid) KyLobbyGuiSystemMessage.Instance.SetSystemMessage(aChatMsg.chatMessage);
    }

    protected override void CreationStep() => _registerSocketTrigger();

    /// <summary>One of each kind in a frame, so that a burst of talk does not cost one of them.</summary>
    protected override void FrameStep()
    {
        if (!KyBattleController.IsGameStarted) return;
        if (m_chatMessageQueue.TryDequeue(out ChatMessage? line)) ReceiveChatMessage(line);
        if (m_updateRoomStatusQueue.TryDequeue(out PshUpdateRoomStatus? status))
            KyLobbyMain.Instance.LobbyControllerLink.UpdateRoomStatus(status);
    }

    protected override void DestructionStep() => _dispose();

    private void _registerSocketTrigger()
    {
        _dispose();
        TakeFromLounge(m_socketTriggerChat.OnSendChatAsObservable(), push => push.chatMessageList.ForEach(m_chatMessageQueue.Enqueue));
        TakeFromLounge(m_socketTriggerChat.OnUpdatePlayerStatusAsObservable(), push => push.playerStatusInfoList.ForEach(Note));
        TakeFromLounge(m_socketTriggerChat.OnJoinPlayarAsObservable(), push => Add(push.addPlayer!));
        TakeFromLounge(m_socketTriggerChat.OnUpdateRoomStatusAsObservable(), m_updateRoomStatusQueue.Enqueue);
        TakeFromGame(m_socketTriggerGame.OnArenaRoomAsObservable(), UpdateArenaRoomQueue.Enqueue);
        TakeFromGame(m_socketTriggerGame.OnRankMatchAsObservable(), UpdateRankMatchQueue.Enqueue);
        TakeFromGame(m_socketTriggerGame.OnCustomRoomAsObservable(), UpdateCustomRoomQueue.Enqueue);
    }

    private void _dispose() => m_socketDisposeList.Clear();

    private void TakeFromLounge<T>(IObservable<T> pushes, Action<T> handle) => m_socketDisposeList.Add(pushes.Subscribe(push =>
    {
        if (!m_isPause) handle(push);
    }));

    /// <summary>A battle can be announced while the lounge is joined anew. The others wait for the player, so that counts.</summary>
    private void TakeFromGame<T>(IObservable<T> pushes, Action<T> handle) => m_socketDisposeList.Add(pushes.Subscribe(push =>
    {
        if (!m_isPause || !KyLobbyMain.Instance.IsReadyLobbySystem) handle(push);
    }));

    /// <summary>Nobody gets a hero who has gone before it was made.</summary>
    private void Note(LobbyPlayerStatusInfo state)
    {
        UpdatePlayerStatusQueue.Enqueue(state);
        if (state.status != LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN) AddPlayerList.RemoveAll(player => player.userId == state.userId);
    }

    /// <summary>What was told before of somebody who is back now would send the new hero away.</summary>
    private void Add(LobbyPlayer newcomer)
    {
        AddPlayerList.RemoveAll(player => player.userId == newcomer.userId);
        AddPlayerList.Add(newcomer);
        for (int left = UpdatePlayerStatusQueue.Count; left > 0; left--)
        {
            LobbyPlayerStatusInfo state = UpdatePlayerStatusQueue.Dequeue();
            if (state.userId != newcomer.userId) UpdatePlayerStatusQueue.Enqueue(state);
        }
    }
}
