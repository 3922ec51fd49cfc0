using System.Net;
using battle;
using structure;

namespace Servers.Relay;

/// <summary>A player or a spectator of a battle, as the relay knows them.</summary>
internal sealed class Peer(int userId, TimeSpan now)
{
    /// <summary>A host with computer players says about fifty on a bad network.</summary>
    private const int MostInSecond = 300;

    private readonly FloodGate _gate = new(MostInSecond);

    public int UserId => userId;

    /// <summary>Of the socket that joined last; none before the first join.</summary>
    public IPEndPoint? Address { get; set; }
    public TimeSpan LastHeard { get; set; } = now;

    /// <summary>Of the datagrams without guarantee.</summary>
    public int HighestPacketId { get; set; }
    public HeaderPlayerState State { get; private set; } = HeaderPlayerState.LOADING;

    /// <summary>The stage has been loaded once.</summary>
    public bool HasLoaded { get; private set; }

    /// <summary>Timed out, and not joined again since: nothing is passed on from or to this player.</summary>
    public bool IsAway { get; set; }
    public bool IsPresent => Address is not null && !IsAway;

    /// <summary>From the time-out until the host has given the hero back.</summary>
    public bool IsReplaced { get; set; }
    public bool HasSeenEnd { get; set; }

    /// <summary>The datagram in which the player has last told the scores of the heroes that run there.</summary>
    public byte[]? LastScores { get; set; }

    /// <summary>When the interruption began that has led to a time-out; none once the player has joined again.</summary>
    public TimeSpan? GoneSince { get; set; }

    /// <summary>Of the player's own will, or sent home for sleeping too often.</summary>
    public bool HasLeft { get; set; }

    /// <summary>Was not there when the game ended, and not back in time for the result.</summary>
    public bool HasDeserted { get; set; }

    // Notices that are repeated until they are acknowledged.
    public bool IsTakeOverDue { get; set; }
    public bool IsHostNoticeDue { get; set; }

    /// <summary>A join is repeated with the same counter in it, and then deserves the same answer.</summary>
    public (int Counter, ResJoinGame.ResultType Result)? LastJoin { get; set; }

    public bool IsFlooding(int size, TimeSpan now) => !_gate.Lets(size, now);

    public void TakeState(HeaderPlayerState state)
    {
        State = state;
        HasLoaded |= state > HeaderPlayerState.LOADING;
    }
}
