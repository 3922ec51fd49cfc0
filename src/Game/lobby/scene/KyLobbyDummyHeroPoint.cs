/*
 * Holds the looks, rank and names of a figure and turns them into a new lobby player at each call,
 * marked as joined; the user id is not set and keeps its default.
 */
using common;

namespace Vandrix;

/// <summary>A place at which somebody stands who is nobody's player.</summary>
public sealed class KyLobbyDummyHeroPoint : Component
{
    public int m_heroId, m_costumeNo;
    public BattleRank m_battleRank;
    public int m_iconNo;
    public string m_playerName = "", m_guildShortName = "";

    public LobbyPlayer GetLobbyPlayer() => new()
    {
        heroId = m_heroId,
        costumeNo = m_costumeNo,
        battleRank = m_battleRank,
        iconNo = m_iconNo,
        name = m_playerName,
        guildShortName = m_guildShortName,
        statusInfo = new() { status = LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN },
    };
}
