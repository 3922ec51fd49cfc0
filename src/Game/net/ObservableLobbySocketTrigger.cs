using lobbymessage;

namespace Network.WebSocket;

/// <summary>
/// Hands the lobby server's pushes to a screen, for as long as its object lives. Nothing is kept for those who come later.
/// </summary>
public sealed class ObservableLobbySocketTrigger : ObservableTrigger
{
    private readonly PushStreams m_streams = new();

    public IObservable<PshJoinPlayar> OnJoinPlayarAsObservable() => m_streams.Of<PshJoinPlayar>();
    public IObservable<PshLobbyRoom> OnLobbyRoomAsObservable() => m_streams.Of<PshLobbyRoom>();
    public IObservable<PshSendChat> OnSendChatAsObservable() => m_streams.Of<PshSendChat>();
    public IObservable<PshUpdatePlayerStatus> OnUpdatePlayerStatusAsObservable() => m_streams.Of<PshUpdatePlayerStatus>();
    public IObservable<PshUpdateRoomStatus> OnUpdateRoomStatusAsObservable() => m_streams.Of<PshUpdateRoomStatus>();

    protected override void CreationStep() =>
        ObservableLobbySocket.Push().Subscribe(push => m_streams.Dispatch(push?.rpc)).BindTo(this);
    protected override void RaiseOnCompletedOnDestroy() => m_streams.Complete();
}
