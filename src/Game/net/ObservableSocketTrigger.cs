/*
 * Splits the game socket's single push stream into one stream per message type, so that a screen
 * subscribes just to what it shows. CreationStep makes the one subscription that feeds m_streams,
 * the public methods hand out streams from it by type, and RaiseOnCompletedOnDestroy ends them.
 */
using message;

namespace Network.WebSocket;

/// <summary>
/// Hands the game server's pushes to a screen, for as long as its object lives. Nothing is kept for those who come later.
/// </summary>
public sealed class ObservableSocketTrigger : ObservableTrigger
{
    private readonly PushStreams m_streams = new();

    public IObservable<PshAnnounce> OnAnnounceAsObservable() => m_streams.Of<PshAnnounce>();
    public IObservable<PshLobbyRoom> OnLobbyRoomAsObservable() => m_streams.Of<PshLobbyRoom>();
    public IObservable<PshArenaRoom> OnArenaRoomAsObservable() => m_streams.Of<PshArenaRoom>();
    public IObservable<PshRankMatch> OnRankMatchAsObservable() => m_streams.Of<PshRankMatch>();
    public IObservable<PshCustomRoom> OnCustomRoomAsObservable() => m_streams.Of<PshCustomRoom>();
    public IObservable<PshWqChargeItem> OnWqChargeItemAsObservable() => m_streams.Of<PshWqChargeItem>();
    public IObservable<PshSendChat> OnSendChatAsObservable() => m_streams.Of<PshSendChat>();
    public IObservable<PshMemberListUpdate> OnMemberListUpdateAsObservable() => m_streams.Of<PshMemberListUpdate>();
    public IObservable<PshCompeBattle> OnCompeBattleAsObservable() => m_streams.Of<PshCompeBattle>();
    public IObservable<PshCompeBattleLogUpdate> OnCompeBattleLogUpdateAsObservable() => m_streams.Of<PshCompeBattleLogUpdate>();
    public IObservable<PshCompeCommentUpdate> OnCompeCommentUpdateAsObservable() => m_streams.Of<PshCompeCommentUpdate>();
    public IObservable<PshTopPlayer> OnTopPlayerAsObservable() => m_streams.Of<PshTopPlayer>();
    public IObservable<PshCompeBattleStart> OnCompeBattleStartAsObservable() => m_streams.Of<PshCompeBattleStart>();
    public IObservable<PshDbgCompeServerRestart> OnDbgCompeServerRestartAsObservable() => m_streams.Of<PshDbgCompeServerRestart>();

    /// <summary>
    /// The push property holds null between pushes, so Dispatch is also called with a null rpc.
    /// BindTo ties the subscription to this component, so that a destroyed screen is no longer fed.
    /// </summary>
    protected override void CreationStep() => ObservableSocket.Push().Subscribe(push => m_streams.Dispatch(push?.rpc)).BindTo(this);
    /// <summary>
    /// The channel's push stream does not end with the screen, so the streams handed out above have
    /// to be completed here.
    /// </summary>
    protected override void RaiseOnCompletedOnDestroy() => m_streams.Complete();
}
