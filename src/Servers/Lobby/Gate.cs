using common;

namespace Servers.Lobby;

/// <summary>
/// A spot where players gather for a battle or a new lounge. Who stands on its inner place chooses what it leads to; from then on all who
/// come join.
/// </summary>
internal sealed class Gate(int id)
{
    public int Id => id;

    /// <summary>In the order in which they came.</summary>
    public List<Guest> Entrants { get; } = [];

    /// <summary>The one on the inner place; none while it is free.</summary>
    public Guest? Host { get; set; }

    /// <summary>Unknown until the host has chosen.</summary>
    public LobbyAdapterType Type { get; set; }
    public bool IsFixed => Type != LobbyAdapterType.LOBBY_ADAPTER_TYPE_UNKNOWN;

    /// <summary>The battle's room; 0 for a lounge that is still to be made.</summary>
    public long RoomId { get; set; }
    public int Capacity { get; set; }
    public string RoomName { get; set; } = "";

    /// <summary>When it is cleared if nothing has come of it. In seconds since 1970.</summary>
    public int Deadline { get; set; }

    public int MemberCount => Entrants.Count(static guest => guest.State.adapterStatus == LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_JOIN);
}
