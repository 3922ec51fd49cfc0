namespace Vandrix;

/// <summary>Takes in what the servers tell the lounge, and keeps it until the lounge has time for it.</summary>
public sealed class KyLobbyPushManager : Component
{
    /// <summary>Those who have come in and have no hero yet.</summary>
    public List<common.LobbyPlayer> AddPlayerList { get; } = [];

    public void Pause() => throw new NotSupportedException();
    public void Resume() => throw new NotSupportedException();
}
