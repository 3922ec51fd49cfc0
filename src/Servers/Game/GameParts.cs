using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Competitions;
using Servers.Game.Matching;
using Servers.Lobby;

namespace Servers.Game;

/// <summary>What the game server has for as long as it runs, for the requests to work with.</summary>
internal sealed record GameParts(
    GameServerSettings Settings, ContentServer Content, Tables Tables, Connections Connections, Rooms Rooms, OpenBattles Battles,
    Lounges Lounges, CompetitionHall Halls, Guesses Guesses, Allowances Allowances);
