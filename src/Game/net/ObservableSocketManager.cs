namespace Network.WebSocket;

/// <summary>Begins and ends the socket channels with the program.</summary>
public sealed class ObservableSocketManager : Singleton<ObservableSocketManager>
{
    protected override void StartStep()
    {
        ObservableSocket.Init();
        ObservableLobbySocket.Init();
    }

    protected override void QuitStep()
    {
        ObservableSocket.Destroy();
        ObservableLobbySocket.Destroy();
    }
}
