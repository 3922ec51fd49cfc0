using common;
using Servers.Http;

namespace Servers.Lobby;

/// <summary>One player's place in a lounge, from the reservation until it is given up.</summary>
internal sealed class Guest(LobbyPlayer player)
{
    private long _freeTextFrom, _phraseFrom, _noticeFrom;

    public int UserId => player.userId;

    /// <summary>As the others see the player.</summary>
    public LobbyPlayer Player => player;
    public LobbyPlayerStatusInfo State => player.statusInfo!;
    public bool IsPresent => State.status == LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN;

    /// <summary>The connection that the player's last request has come by; none for one who is away.</summary>
    public ISocketPeer? Client { get; set; }

    /// <summary>In seconds since 1970, like the next one.</summary>
    public int LastHeard { get; set; }

    /// <summary>The player has gone on to a battle, and his program still runs.</summary>
    public bool IsInBattle { get; set; }

    /// <summary>Until when the place of one who is not there is kept.</summary>
    public int KeptUntil { get; set; }

    /// <summary>How many of the room's changes the player has been told. It starts at 1, since 0 stands for "not counted".</summary>
    public long Updates { get; set; } = 1;

    /// <summary>
    /// When the player may speak again, by <see cref="Lounges.Milliseconds"/>. Words, phrases with stamps, and notices do not wait for each
    /// other.
    /// </summary>
    public ref long SpeaksAgain(MessageType type)
    {
        if (type == MessageType.MESTYPE_FREE) return ref _freeTextFrom;
        if (type == MessageType.MESTYPE_SYSTEM) return ref _noticeFrom;
        return ref _phraseFrom;
    }
}
