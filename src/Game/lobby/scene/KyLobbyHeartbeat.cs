using Network.WebSocket;

namespace Vandrix;

/// <summary>Keeps both channels to the servers open while the player stands about in the lounge.</summary>
public sealed class KyLobbyHeartbeat : Singleton<KyLobbyHeartbeat>
{
    public float intervalSecond = 30;

    private bool m_isPause;
    private float m_silence;

    public void Pause() => m_isPause = true;
    public void Resume() => m_isPause = false;

    protected override void FrameStep()
    {
        m_silence += Time.UnscaledDelta;
        if (m_silence < intervalSecond) return;
        m_silence -= intervalSecond;
        if (m_isPause) return;
        ObservableLobbySocket.SendHeartbeat();
        ObservableSocket.SendHeartbeat(0);
    }
}
