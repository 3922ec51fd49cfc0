using common;
using Servers.Game;
using Servers.Game.Battles;
using Servers.Http;
using Servers.Relay;

namespace Servers.Lobby;

/// <summary>All lounges. They live as long as the server; a player has a place in one of them at most.</summary>
internal sealed class Lounges(GameServerSettings settings, TimeProvider time) : IDisposable
{
    /// <summary>A program tells every half minute that it is still there.</summary>
    private const int Silence = 100;

    /// <summary>
    /// How long a place is kept: for one who is on the way, and for one who has lost the connection or come out of a battle.
    /// </summary>
    public const int SecondsToArrive = 60, SecondsToReturn = 600;

    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(1);

    private readonly Dictionary<long, Lounge> _byId = [];
    private long _lastLook;
    private int _opened;

    /// <summary>None where nobody moves, as in tests of the rules.</summary>
    public LoungeRelay? Relay { get; set; }
    public LobbyOutbox Outbox { get; } = new(settings.Addresses.ToString(), time);

    /// <summary>Of a clock that only measures waits.</summary>
    public long Milliseconds => (long)time.GetElapsedTime(0).TotalMilliseconds;
    public IEnumerable<Lounge> All => _byId.Values;

    public Lounge? Find(long id) => _byId.GetValueOrDefault(id);
    public Lounge? Of(int userId) => _byId.Values.FirstOrDefault(lounge => lounge.Find(userId) is not null);

    /// <summary>
    /// The number is drawn by chance, so that nobody finds a lounge by counting on from his own. An empty one that the same player has opened
    /// before goes.
    /// </summary>
    /// <param name="openerId">0: the server itself</param>
    public Lounge Open(LoungePlan plan, int openerId = 0)
    {
        Lounge? left = openerId == 0
            ? null
            : _byId.Values.FirstOrDefault(lounge => lounge.OpenerId == openerId && lounge.Guests.Count == 0);
        if (left is not null) Close(left);
        long id = settings.Chance.NextInt64(1, int.MaxValue);
        while (_byId.ContainsKey(id)) id++;
        return _byId[id] = new Lounge(id, ++_opened, plan, Outbox, Relay, time) { OpenerId = openerId };
    }

    /// <summary>Out of every lounge but this one.</summary>
    public void LeaveOthers(int userId, Lounge? except, LobbyPlayerStatusReason reason)
    {
        foreach (Lounge lounge in _byId.Values)
            if (lounge != except && lounge.Find(userId) is { } guest) lounge.Leave(guest, reason);
    }

    /// <summary>The player is at the other end of this connection.</summary>
    public void Bind(int userId, ISocketPeer client)
    {
        if (Of(userId)?.Find(userId) is not { } guest) return;
        guest.Client = client;
        Hear(guest);
    }

    public void Hear(ISocketPeer client)
    {
        foreach (Guest guest in GuestsOn(client)) Hear(guest);
    }

    /// <summary>The others see the player go. Who connects again within the time finds the place kept.</summary>
    public void Lose(ISocketPeer client)
    {
        foreach (Lounge lounge in _byId.Values)
            foreach (Guest guest in lounge.Guests.Where(guest => guest.Client == client).ToArray())
                lounge.StepOut(guest, SecondsToReturn, LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_NONE);
        Outbox.Send();
    }

    /// <summary>Into a battle. Its length is not known here.</summary>
    public static void SeeOff(Lounge lounge, Guest guest) => lounge.StepOut(
        guest, (int)OpenBattles.Longest.TotalSeconds + SecondsToReturn, LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE);

    /// <summary>The player's program has ended, or has begun anew: whoever was in a battle will not come straight back from it.</summary>
    public void NoteEnd(int userId)
    {
        if (Of(userId)?.Find(userId) is not { IsInBattle: true } guest) return;
        guest.IsInBattle = false;
        guest.KeptUntil = Math.Min(guest.KeptUntil, (int)time.GetUtcNow().ToUnixTimeSeconds() + SecondsToReturn);
    }

    /// <summary>One of them blocks the other: who could not enter now does not stay either.</summary>
    public void Part(int blocker, int blocked)
    {
        if (Of(blocker) is not { } lounge || lounge.Find(blocker) is not { } one || lounge.Find(blocked) is not { } other) return;
        if (lounge.HostId == blocker) lounge.Kick(other);
        else lounge.PartAtGate(one, other);
        Outbox.Send();
    }

    public void Tick()
    {
        if (_byId.Count == 0 || time.GetElapsedTime(_lastLook) < s_betweenLooks) return;
        _lastLook = time.GetTimestamp();
        foreach (Lounge lounge in _byId.Values.ToArray())
        {
            lounge.Tick(Silence, SecondsToReturn);
            if (!lounge.IsPublic && lounge.Guests.Count == 0 && lounge.Age > SecondsToArrive) Close(lounge);
        }
        Outbox.Send();
    }

    public void Dispose() => Outbox.Dispose();

    private void Close(Lounge lounge)
    {
        _byId.Remove(lounge.Id);
        Relay?.Close(lounge.Id);
    }

    private void Hear(Guest guest) => guest.LastHeard = (int)time.GetUtcNow().ToUnixTimeSeconds();

    private IEnumerable<Guest> GuestsOn(ISocketPeer client) =>
        _byId.Values.SelectMany(static lounge => lounge.Guests).Where(guest => guest.Client == client);
}
