namespace Network.Http;

/// <summary>Begins and ends the game server's HTTP channel with the program.</summary>
public sealed class ObservableHttpManager : Singleton<ObservableHttpManager>
{
    protected override void StartStep() => ObservableHttp.Init();
    protected override void QuitStep() => ObservableHttp.Destroy();
}
