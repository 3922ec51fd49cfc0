using packet;
using Servers.Game.Competitions;
using Servers.Game.Requests;

namespace Servers.Game.Matching;

/// <summary>All rooms, and the queues behind them. A player is in one of these places at most.</summary>
internal sealed class Rooms(GameServerSettings settings, MatchMaker queue, CompetitionQueue competitions, TimeProvider time)
{
    /// <summary>Screens show four digits.</summary>
    private const int HighestNumber = 9999;

    private static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(1);

    private readonly Dictionary<int, Room> _byNumber = [];
    private long _lastLook;

    public MatchMaker Queue => queue;
    public CompetitionQueue Competitions => competitions;

    /// <summary>Drawn by chance, so that nobody finds a room by counting on from his own.</summary>
    public int DrawNumber()
    {
        Refuse.Unless(_byNumber.Count < HighestNumber, Result.ERROR_MATCHING_SERVER);
        int number = settings.Chance.Next(HighestNumber) + 1;
        while (_byNumber.ContainsKey(number)) number = number % HighestNumber + 1;
        return number;
    }

    public bool Has<T>(int number) where T : Room => _byNumber.GetValueOrDefault(number) is T;

    /// <summary>Refuses the request when there is no such room of this kind.</summary>
    public T Find<T>(int number) where T : Room =>
        Refuse.UnlessThere(_byNumber.GetValueOrDefault(number) as T, Result.ERROR_MATCHING_ROOM_NOT_FOUND);

    /// <summary>The same, and when the player is not its host.</summary>
    public T FindOwn<T>(int number, int hostId) where T : Room
    {
        T room = Find<T>(number);
        Refuse.Unless(room.HostId == hostId, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        return room;
    }

    public bool IsHost(long number, int userId) =>
        number is > 0 and <= HighestNumber && _byNumber.GetValueOrDefault((int)number)?.HostId == userId;

    /// <summary>The invitations to rooms of this kind that a guild can still follow, the latest first.</summary>
    /// <param name="guildId">0: those to followers, of all players</param>
    public IEnumerable<structure.RoomInfo> InvitationsTo<T>(int guildId) where T : Room => _byNumber.Values.OfType<T>()
        .SelectMany(static room => room.Invitations)
        .Where(invitation => invitation.guildId == guildId)
        .OrderByDescending(static invitation => invitation.time);

    /// <param name="enter">puts the host into it</param>
    public void Open(Room room, Action enter)
    {
        Leave(room.HostId);
        _byNumber.Add(room.Number, room);
        enter();
    }

    /// <summary>Takes the player out of wherever he is first. If that has been the end of this room, he is told so.</summary>
    public void Enter(Room room, int userId, Action enter)
    {
        Leave(userId);
        if (IsOpen(room)) enter();
        else room.ShowOut(userId);
    }

    /// <summary>The gathering is over, and the room's number is free.</summary>
    public void Finish(Room room, Action start)
    {
        if (!IsOpen(room))
        {
            room.ShowOut(room.HostId);
            return;
        }
        _byNumber.Remove(room.Number);
        start();
    }

    /// <summary>Out of any room or queue, at the player's own wish.</summary>
    public void Leave(int userId) => Leave(userId, tellsLeaver: false);

    /// <summary>The same for one who is gone, or has begun anew. The program that he has left behind is told.</summary>
    public void Evict(int userId) => Leave(userId, tellsLeaver: true);

    /// <summary>One of them blocks the other: who could not enter the other's room now does not stay in it either.</summary>
    public void Part(int one, int other)
    {
        Room? shared = _byNumber.Values.FirstOrDefault(room => room.UserIds.Contains(one) && room.UserIds.Contains(other));
        if (shared?.HostId == one) Evict(other);
        else if (shared?.HostId == other) Evict(one);
    }

    public void Tick()
    {
        if (_byNumber.Count == 0 && queue.IsEmpty && competitions.IsEmpty) return;
        if (IsMaintenanceOrdered()) CloseForMaintenance();
        queue.Tick();
        competitions.Tick();
    }

    private bool IsOpen(Room room) => _byNumber.GetValueOrDefault(room.Number) == room;

    private void Leave(int userId, bool tellsLeaver)
    {
        queue.Leave(userId, tellsLeaver);
        competitions.Leave(userId);
        if (_byNumber.Values.FirstOrDefault(room => room.UserIds.Contains(userId)) is not { } left) return;
        if (left.HostId == userId)
        {
            _byNumber.Remove(left.Number);
            left.Tell(Room.Event.Delete, userId);
        }
        else left.Remove(userId);
        if (tellsLeaver) left.ShowOut(userId);
    }

    private bool IsMaintenanceOrdered()
    {
        if (time.GetElapsedTime(_lastLook) < s_betweenLooks) return false;
        _lastLook = time.GetTimestamp();
        return Operations.Read(settings.DataFolder).Maintenance;
    }

    private void CloseForMaintenance()
    {
        foreach (Room room in _byNumber.Values) room.Tell(Room.Event.DeleteForMaintenance, aboutUserId: 0);
        _byNumber.Clear();
        queue.CloseForMaintenance();
        competitions.CloseForMaintenance();
    }
}
