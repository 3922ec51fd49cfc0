namespace Vandrix;

/// <summary>Somebody in the lounge.</summary>
public sealed class KyLobbyPlayer(int aId) : KyBattlePlayer(aId)
{
    private common.LobbyPlayer? m_lobbyPlayer;

    public common.LobbyPlayer? LobbyPlayerLink => m_lobbyPlayer;
}
